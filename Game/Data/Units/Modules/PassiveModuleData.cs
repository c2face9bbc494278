/*
 * Reads and writes its name in the passive module texts under its Id, not in the record itself.
 */
namespace Game.Data;

/// <summary>The module behind the passive abilities.</summary>
public sealed class PassiveModuleData : ModuleData
{
    public override string Name
    {
        get => TextStorage.Modules_Passive.Item(Id).Name;
        set => TextStorage.Modules_Passive.Item(Id).Name = value;
    }

    public override int GetMaxRank() => PassiveModuleStorage.Const.MaxRank;
}
