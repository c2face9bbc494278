/*
 * Reads and writes its name in the auto module texts under its Id, not in the record itself.
 */
namespace Game.Data;

/// <summary>The module behind the regular attack.</summary>
public sealed class AutoModuleData : ModuleData
{
    public override string Name
    {
        get => TextStorage.Modules_Auto.Item(Id).Name;
        set => TextStorage.Modules_Auto.Item(Id).Name = value;
    }

    public override int GetMaxRank() => AutoModuleStorage.Const.MaxRank;
}
