namespace Game.Data;

/// <summary>The texts of a passive module.</summary>
public sealed class PassiveModuleText : ModuleText<PassiveModuleText>;

/// <summary>The family of lines <c>modulesPassive_ID_FIELD_INDEX</c>.</summary>
public sealed class PassiveModuleTextStorage()
    : IntKeyTextStorage<PassiveModuleText>(StorageType.Modules_Passive, "modules/passive.txt", "modulesPassive", "Modules/Passive/");
