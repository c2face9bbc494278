namespace Game.Data;

/// <summary>The texts of a protection module.</summary>
public sealed class ProtectionModuleText : ModuleText<ProtectionModuleText>;

/// <summary>The family of lines <c>modulesProtection_ID_FIELD_INDEX</c>.</summary>
public sealed class ProtectionModuleTextStorage()
    : IntKeyTextStorage<ProtectionModuleText>(StorageType.Modules_Protection, "modules/protection.txt", "modulesProtection",
        "Modules/Protection/");
