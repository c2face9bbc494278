namespace Game.Data;

/// <summary>The texts of an auto module.</summary>
public sealed class AutoModuleText : ModuleText<AutoModuleText>;

/// <summary>The family of lines <c>modulesAuto_ID_FIELD_INDEX</c>.</summary>
public sealed class AutoModuleTextStorage()
    : IntKeyTextStorage<AutoModuleText>(StorageType.Modules_Auto, "modules/auto.txt", "modulesAuto", "Modules/Auto/");
