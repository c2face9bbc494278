namespace Game.Battle;

/// <summary>Something that happened in a battle, as a line for logs.</summary>
public abstract class BattleEventArgs : EventArgs
{
    protected BattleEventArgs(BattleEventArgs? source)
    {
        Source = source;

        // Derived events take their values in initializers, which have run by now.
        if (ShowLog)
            KzLog.Info(ToString());
    }

    /// <summary>Logs every event as it is made.</summary>
    public static bool ShowLog { get; set; }

    /// <summary>The event that caused this one.</summary>
    public BattleEventArgs? Source { get; }

    protected abstract string Text { get; }

    public sealed override string ToString() => Source == null ? Text : $"{Source}\n{Text}";
}

public sealed class BattleStartEventArgs(BattleEventArgs? source, Player agressor, Player defender) : BattleEventArgs(source)
{
    public Player Agressor { get; } = agressor;
    public Player Defender { get; } = defender;

    protected override string Text => "Battle Start";
}

public sealed class BattleEndEventArgs(BattleEventArgs? source, Player agressor, Player defender) : BattleEventArgs(source)
{
    public Player Agressor { get; } = agressor;
    public Player Defender { get; } = defender;

    protected override string Text => (Agressor.HasAliveUnits(), Defender.HasAliveUnits()) switch
    {
        (true, false) => "Battle End: Agressor Win",
        (false, true) => "Battle End: Defender Win",
        _ => "Battle End: Draft",
    };
}
