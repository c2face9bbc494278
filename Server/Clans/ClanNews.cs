namespace Server;

/// <summary>
/// Tells real players what has changed in their clans. Their games ask for a clan only when they hear of a change, so whoever changes what
/// a clan's pages show says so here, in the same transaction.
/// </summary>
public sealed class ClanNews(ServerState state) : Store(state)
{
    private ServerMail Mail => State.Content.ServerMail;

    /// <summary>To all whose pages show it, but for the one who did it: his game looks again by itself.</summary>
    public void Tell(IEnumerable<int> players, int by)
    {
        foreach (int player in players.Distinct().Where(player => player != by && !Population.IsSimulated(player)))
            State.Inbox.AppendAnew(InboxStream.Of(player), new ClanUpdateEvent());
    }

    public void Tell(Clan clan, int by) => Tell(clan.Members.Select(mate => mate.ClientId), by);

    /// <summary>To those who answer whoever asks to join.</summary>
    public void TellHosts(Clan clan, int by) => Tell(HostsOf(clan), by);

    public void OnRequest(Clan clan, int applicant)
    {
        // First, since a game that has the letter must know that the clan's requests are no longer those it has read.
        TellHosts(clan, by: applicant);
        foreach (int host in HostsOf(clan).Where(host => State.Get<StrangerMail>().TakesRequest(host, applicant)))
            Write(host, Mail.ClanRequest, State.Population.NameOf(applicant) ?? "", by: applicant, applicant);
    }

    public void OnAnswer(Clan clan, int applicant, bool isAccepted, int by) =>
        Write(applicant, isAccepted ? Mail.ClanAdmission : Mail.ClanRefusal, clan.Name, by);

    public void OnExpulsion(Clan clan, int member, int by) => Write(member, Mail.ClanExpulsion, clan.Name, by);

    private static IEnumerable<int> HostsOf(Clan clan) =>
        clan.Members.Where(mate => mate.Role != ClanMemberRole.Member).Select(mate => mate.ClientId);

    /// <summary>A name is somebody's own words, so it is shown as it was typed.</summary>
    /// <param name="by">Whoever lets letters be written all day finds no more room for them.</param>
    private void Write(int receiver, TextMessage pattern, string name, int by, int applicant = 0)
    {
        if (Population.IsSimulated(receiver)
            || (!Population.IsSimulated(by) && !State.Get<DailyBudget>().TryTake(by, DailyBudget.ROW)))
        {
            return;
        }

        var content = new LocalizedString
        {
            localizedStrings = pattern.Content.localizedStrings.ToDictionary(
                text => text.Key, text => text.Value.Replace("{0}", Names.GetMessageFormatted(name), StringComparison.Ordinal)),
        };
        State.Inbox.Append(InboxStream.Of(receiver), new TextMessage
        {
            From = pattern.From.Clone(), Subject = pattern.Subject.Clone(), Content = content, ClanApplicantId = applicant,
        });
    }
}
