/*
 * Plans what simulated members will do, and does it when it falls due. The Expect methods hand
 * Acts an act with a random delay, and the handlers set in the constructor carry it out through
 * Clans, ClanGifts and ClanBlueprints. Apply and Surprise plan their own successors, so each is a
 * chain that lasts until a run returns early.
 */
using System.Globalization;

namespace Server;

/// <summary>What simulated members do for real ones: they admit, apply, and give gifts and blueprints.</summary>
public sealed class ClanLife : Store
{
    private const string ADMIT = "clan admits", APPLY = "clan applies", GIVE = "clan gift", SURPRISE = "clan surprise",
        HELP = "clan blueprint";
    private const int A_MINUTE = 60, AN_HOUR = 3600, A_DAY = 24 * AN_HOUR;

    /// <summary>A clan of real players keeps so many places for their friends.</summary>
    private const int PLACES_LEFT = 2;

    private readonly Acts m_acts;

    public ClanLife(ServerState state) : base(state)
    {
        m_acts = state.Get<Acts>();
        m_acts.On(ADMIT, act => Clans.Answer(act.Actor, act.Target, isAccepted: true));
        m_acts.On(APPLY, Apply);
        m_acts.On(GIVE, act => State.Get<ClanGifts>().Send(act.Actor, act.Target));
        m_acts.On(SURPRISE, Surprise);
        m_acts.On(HELP, act => State.Get<ClanBlueprints>().Give(act.Actor, act.Target, ReadNumber(act), 1));
    }

    private Clans Clans => State.Get<Clans>();

    /// <summary>Within a minute, where a simulated player leads.</summary>
    public void ExpectAnswer(Clan clan, int applicant)
    {
        // A real leader answers for himself. Next leaves out its upper bound, so the delay is 5 to
        // 54 seconds.
        if (Population.IsSimulated(clan.Leader.ClientId) && !Population.IsSimulated(applicant))
            m_acts.Plan(new Act(ADMIT, clan.Leader.ClientId, applicant), Random.Shared.Next(5, A_MINUTE - 5));
    }

    /// <summary>The first one comes within a minute, then a few a day.</summary>
    public void ExpectApplicants(int founder) =>
        m_acts.Plan(new Act(APPLY, Population.NOBODY, founder, $"{Clans.OfMember(founder)!.Id}"), Random.Shared.Next(15, A_MINUTE - 5));

    public void ExpectGiftFrom(int sender, int receiver, int secondsLeft) =>
        m_acts.PlanToday(new Act(GIVE, sender, receiver), 2 * A_MINUTE, 20 * A_MINUTE, secondsLeft);

    /// <summary>Some member or other sends a gift now and then, for as long as the player comes back.</summary>
    public void ExpectSurprises(int clientId)
    {
        // Without this check each call would start another chain beside the first.
        if (!m_acts.IsPlanned(SURPRISE, Population.NOBODY, clientId))
            m_acts.Plan(new Act(SURPRISE, Population.NOBODY, clientId), Random.Shared.Next(A_DAY / 4, A_DAY));
    }

    /// <summary>Three to five pieces, within hours.</summary>
    public void ExpectBlueprints(Clan clan, int clientId)
    {
        List<int> helpers = [.. clan.Members.Select(mate => mate.ClientId).Where(Population.IsSimulated)];
        if (helpers.Count == 0 || Population.IsSimulated(clientId))
            return;

        // The wish must exist before this is called. Its item travels as text, which ReadNumber
        // turns back.
        string item = $"{State.Get<ClanBlueprints>().WishOf(clientId)!.ItemId}";
        // What is left of the day: 72000 seconds into it, 86400 - 72000 = 14400.
        int left = A_DAY - State.Now % A_DAY;
        for (int pieces = Random.Shared.Next(3, 6); pieces > 0; pieces--)
            m_acts.PlanToday(new Act(HELP, helpers[Random.Shared.Next(helpers.Count)], clientId, item), 5 * A_MINUTE, 4 * AN_HOUR, left);
    }

    private static int ReadNumber(Act act) => int.Parse(act.Text, CultureInfo.InvariantCulture);

    private void Apply(Act act)
    {
        int size = State.Content.General.Clans.MaxSize;
        // Nothing is planned here, which ends the chain once the clan is gone or has no real
        // member.
        if (Clans.Find(ReadNumber(act)) is not { HasRealMember: true } clan)
            return;

        // The founder may have handed it over and left.
        int host = (clan.Find(act.Target) ?? clan.Members.First(mate => !Population.IsSimulated(mate.ClientId))).ClientId;
        float power = State.Population.PowerOf(host);
        List<int> asking = Clans.RequestsOf(clan.Id);
        // The logarithm compares ratios, not differences: for a host of 1000, a player of 1500
        // (0.41) goes before one of 600 (0.51). Max keeps a power of zero from dividing.
        SimulatedPlayer? applicant = State.Population.Simulated
            .Where(player => player.Level >= GameParamsStorage.Player.ClanPlayerLevel && Clans.OfMember(player.ClientId) == null)
            .Where(player => !asking.Contains(player.ClientId)).MinBy(player => Math.Abs(MathF.Log(player.Power / Math.Max(power, 1))));
        // Open requests count as places taken: with a MaxSize of 20, a sum of 17 lets one more
        // ask, 18 doesn't.
        if (applicant != null && clan.Members.Count + asking.Count < size - PLACES_LEFT)
        {
            applicant.Appear();
            Clans.Ask(applicant.ClientId, clan.Id);
        }

        // Planned even when nobody has applied, since places may become free. The next run starts
        // from the host found now.
        m_acts.Plan(act with { Target = host }, Random.Shared.Next(3 * AN_HOUR, 9 * AN_HOUR));
    }

    private void Surprise(Act act)
    {
        if (Clans.OfMember(act.Target) is not { } clan || State.Accounts.IsForgotten(act.Target))
            return;

        List<SimulatedPlayer> friends =
            [.. clan.Members.Select(mate => State.Population.FindSimulated(mate.ClientId)).OfType<SimulatedPlayer>()];
        if (friends.Count > 0)
        {
            SimulatedPlayer friend = friends[Random.Shared.Next(friends.Count)];
            friend.Appear();
            // A refused gift is simply left out, and the next surprise is planned all the same.
            State.Get<ClanGifts>().Send(friend.ClientId, act.Target);
        }

        ExpectSurprises(act.Target);
    }
}
