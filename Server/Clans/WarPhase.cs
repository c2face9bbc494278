namespace Server;

/// <summary>
/// Where the clan war stands. A season has stages of two phases, preparation and battle, and a pause behind the last one, which still
/// counts to that stage.
/// </summary>
/// <param name="Season">The number of its occurrence in the calendar.</param>
/// <param name="Stage">Counted from 1.</param>
public readonly record struct WarPhase(int Season, int Stage, EClanWarState State, int Start, int End)
{
    private const int A_MINUTE = 60;

    public static WarPhase At(ServerState state, int time)
    {
        ClanWarConfig rules = state.Content.General.ClanWar;
        CalendarEntry calendar = state.Content.Calendar.ClanWar;
        Occurrence season = calendar.GetLatest(time);
        int preparation = rules.PreparationDurationMin * A_MINUTE, length = preparation + rules.BattleDurationMin * A_MINUTE;
        int stage = (time - season.Start) / length;
        if (stage >= rules.NumberOfStages)
            return EndOf(state, season.Number);

        int start = season.Start + stage * length, battle = start + preparation;
        return time < battle ? new WarPhase(season.Number, stage + 1, EClanWarState.Preparing, start, battle)
            : new WarPhase(season.Number, stage + 1, EClanWarState.Battle, battle, start + length);
    }

    /// <summary>The pause behind a season's last battles.</summary>
    public static WarPhase EndOf(ServerState state, int season)
    {
        ClanWarConfig rules = state.Content.General.ClanWar;
        CalendarEntry calendar = state.Content.Calendar.ClanWar;
        int length = rules.NumberOfStages * (rules.PreparationDurationMin + rules.BattleDurationMin) * A_MINUTE;
        return new WarPhase(
            season, rules.NumberOfStages, EClanWarState.Idle, calendar.Get(season).Start + length, calendar.Get(season + 1).Start);
    }

    /// <summary>The next one of a kind, not the present one.</summary>
    public static WarPhase Next(ServerState state, EClanWarState kind)
    {
        WarPhase phase = At(state, state.Now);
        do
            phase = At(state, phase.End);
        while (phase.State != kind);
        return phase;
    }
}
