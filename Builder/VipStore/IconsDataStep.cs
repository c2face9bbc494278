/*
 * Writes the source text of an IconsData table in two parts and emits it under the builtin folder.
 * The first maps item ids to pictures, taken from the storages of the types in s_pictured; the
 * second maps each equipment rank's background name to its path. Both come from loaded game data,
 * so the step runs after the tables.
 */
using System.Globalization;
using System.Text;

namespace Builder;

/// <summary>Lists the picture of every item by its id, for windows that know only ids.</summary>
public sealed class IconsDataStep : IBuildStep
{
    /// <summary>Stands for whatever has no picture.</summary>
    private const string UNKNOWN = "icons/gift";

    // Blueprints show the ship that they build.
    private static readonly Type[] s_pictured =
    [
        typeof(CurrencyData), typeof(EquipmentData), typeof(AddExpData), typeof(HeroTicketData), typeof(HeroSkinData), typeof(AvatarData),
        typeof(FrameData),
    ];

    public BuildStage Stage => BuildStage.AfterTables;

    public void Run(ContentBuild build)
    {
        // Id 0 gets the fallback picture, and the items' rows continue this same table.
        var text = new StringBuilder($"$type: {nameof(IconsData)}\nm_icons:\n  | Name | Icon |\n  | 0 | {UNKNOWN} |\n");
        foreach (
            ItemData item in s_pictured.SelectMany(type => ItemStorage.Instance.GetStorageByItemType(type)!.Records.OfType<ItemData>()))
        {
            // A skin part without an icon of its own borrows the one of its skin.
            string? icon = item.IsSkinPart && string.IsNullOrWhiteSpace(item.Icon) ? item.SkinIcon : item.Icon;
            // An item with no picture gets no row at all, not the fallback.
            if (!item.IsBlueprint && !string.IsNullOrWhiteSpace(icon))
                text.Append(CultureInfo.InvariantCulture, $"  | {item.Id} | {icon} |\n");
        }

        text.Append("m_backgrounds:\n  | Name | Icon |\n");
        // Both end ranks are included.
        for (int rank = EquipmentStorage.MIN_RANK; rank <= EquipmentStorage.MAX_RANK; rank++)
        {
            string ground = EquipmentStorage.Const.GetBackgroundSprite(rank);
            text.Append(CultureInfo.InvariantCulture, $"  | {ground} | item_grounds/{ground} |\n");
        }

        build.Emit($"builtin/{IconsData.ICONS_PATH}.table", text.ToString());
    }
}
