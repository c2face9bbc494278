/*
 * Reads and writes its name in the active module texts under its Id, not in the record itself.
 */
namespace Game.Data;

/// <summary>The module behind the active ability.</summary>
public sealed class ActiveModuleData : ModuleData
{
    public override string Name
    {
        get => TextStorage.Modules_Active.Item(Id).Name;
        set => TextStorage.Modules_Active.Item(Id).Name = value;
    }

    public override int GetMaxRank() => ActiveModuleStorage.Const.MaxRank;
}
