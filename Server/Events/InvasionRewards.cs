namespace Server;

/// <summary>
/// Mails what the days of a raid bring: each player gets the reward of each day once, as soon as the day has come for him. A local server
/// may be off when the raid ends, and then pays the last days afterwards.
/// </summary>
public sealed class InvasionRewards : Store
{
    public InvasionRewards(ServerState state) : base(state) => Database.Migrate("invasion_rewards", """
        CREATE TABLE invasion_rewards (
            event INTEGER NOT NULL, client INTEGER NOT NULL, reward INTEGER NOT NULL, PRIMARY KEY (event, client, reward));
        """);

    public void PayDue()
    {
        GeneralData general = State.Content.General;
        foreach (GameplayEvent live in general.GameplayEventsData.AllEventsList.Where(
            live => live.Enabled && live.GetState(State.Now) != EventTimeState.Future))
        {
            if (live.GetData(EventActivity.Invasion) is InvasionEvent invasion
                && general.Invasion.GetConfig(invasion.ConfigId) is { } config)
            {
                List<int> players = State.Accounts.All();
                if (live.GetState(State.Now) == EventTimeState.Past)
                    players.RemoveAll(clientId => State.Accounts.Created(clientId) > live.EndUnixTime);
                State.DoEach(players, clientId => Pay(clientId, live, config));
            }
        }
    }

    private void Pay(int clientId, GameplayEvent live, InvasionConfig config)
    {
        // Whoever has never played has no mail to open.
        if (State.Population.FindReal(clientId) is null)
            return;

        var sinceEnd = TimeSpan.FromSeconds(Math.Max(State.Now - live.EndUnixTime, 0));
        int days = (State.Get<PlayerDays>().LocalTimeOf(clientId) - sinceEnd - live.StartDay).Days;
        List<InvasionRegularReward> due = config.RegularRewards.FindAll(reward => reward.OpenCondition <= days
            && Database.Execute("INSERT OR IGNORE INTO invasion_rewards VALUES ($1, $2, $3)", live.ServerId, clientId, reward.Id) > 0);
        if (due.Count == 0)
            return;

        GenericMessage mail = State.Content.ServerMail.Invasion.Clone();
        mail.Items = [.. due.SelectMany(reward => reward.RegularReward).Select(pack => pack.Clone())];
        State.Inbox.Append(InboxStream.Of(clientId), mail);
    }
}
