// Shell: all other switches.
namespace Game.Data;

/// <summary>Switches and values of the client that the server can change.</summary>
public sealed class RemoteConfig
{
    [Member(20)] public float FirstBattleOpponentsBattlePowerReductionPercent { get; set; } = 50;
}
