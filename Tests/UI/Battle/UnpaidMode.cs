namespace Tests;

/// <summary>Lets a battle of a mode be fought, looking as it does in the game, whose own rules are not under test.</summary>
public class UnpaidMode(IBattleMode mode) : IBattleMode
{
    public BattleLook Look => mode.Look;
    public bool CanRestart => mode.CanRestart;
    public string? GiveUpQuestion => mode.GiveUpQuestion;
    public bool IsLostWithGame => mode.IsLostWithGame;
    public bool IsAutomatic => mode.IsAutomatic;
    public bool PaysForDefeat => mode.PaysForDefeat;
    public int EndTime => mode.EndTime;

    public virtual BattleReward? GetReward(BattleResult result) => null;

    public virtual void ProcessResult(BattleResult result) { }
}
