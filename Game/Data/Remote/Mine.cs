// Shell: resource, rate and enemies.
namespace Game.Data;

/// <summary>A mine of the star map as the server configures it.</summary>
public sealed class Mine
{
    [Member(18), Key("army_buf")] public ParamBuffConfig ArmyBuff { get; set; } = new();
}
