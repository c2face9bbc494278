namespace Game.Data;

/// <summary>The texts of an active module.</summary>
public sealed class ActiveModuleText : ModuleText<ActiveModuleText>;

/// <summary>The family of lines <c>modulesActive_ID_FIELD_INDEX</c>.</summary>
public sealed class ActiveModuleTextStorage()
    : IntKeyTextStorage<ActiveModuleText>(StorageType.Modules_Active, "modules/active.txt", "modulesActive", "Modules/Active/");
