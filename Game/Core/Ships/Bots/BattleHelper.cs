namespace Game.Core;

/// <summary>Makes the opponent of a player's first battle in a mode weaker.</summary>
public static class BattleHelper
{
    public static float RecalculateFirstTimeBattleOpponentBattlePower(float battlePower) =>
        (100 - GeneralData.Current.RemoteConfig.FirstBattleOpponentsBattlePowerReductionPercent) / 100 * battlePower;

    public static int RecalculateFirstTimeBattleOpponentBattlePower(int battlePower) =>
        (int)MathF.Round(RecalculateFirstTimeBattleOpponentBattlePower((float)battlePower), MidpointRounding.ToEven);
}
