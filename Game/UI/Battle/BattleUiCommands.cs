/*
 * Turns words from scripts and the command line into actions on the battle's windows. FindShip
 * answers null to whatever it can't resolve, whereas the two commands throw a ScriptException that
 * tells the expected words.
 */
namespace Game.UI;

/// <summary>What scripts and the command line can ask of the battle's windows.</summary>
public static class BattleUiCommands
{
    /// <summary>The ship on the screen that "own:0" or "enemy:1" names, by side and place.</summary>
    public static EngineObject? FindShip(string path)
    {
        if (path.Split(':') is not [("own" or "enemy") and var side, var number] || !int.TryParse(number, out int place))
            return null;

        // "own" stands for the attacking side, so "enemy:1" asks the defender for the unit at
        // BattlePos 1. No battle, an empty place and a dead ship all end in null.
        Player? fleet = BattleCore.BattleInstance?.GetPlayer(side == "own" ? BattleSide.Agressor : BattleSide.Defender);
        return fleet?.GetUnit((BattlePos)place) is { IsDead: false } unit ? unit.GetCollider() : null;
    }

    [DevCommand("story")]
    private static void Story(string[] words)
    {
        if (words is not [var number] || !int.TryParse(number, out int dialogId) || !DialogData.Exist(dialogId))
            throw new ScriptException($"story ID, one of {string.Join(", ", DialogStorage.Instance.Items.Select(dialog => dialog.Id))}");
        ModalWindowManager.Instance.AddStoryWindowTask(dialogId);
    }

    [DevCommand("hud")]
    private static void Hud(string[] words)
    {
        PlayerData.Current.BattleHudUI.NewBattleHudUI = words switch
        {
            ["new"] => true,
            ["old"] => false,
            _ => throw new ScriptException("hud old|new"),
        };
        UICore.Instance.GetWindow<BattleHud>().SetupAbilityPanel();
    }
}
