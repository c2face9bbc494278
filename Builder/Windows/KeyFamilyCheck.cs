namespace Builder;

/// <summary>Keys that the game puts together while it runs, which no search of the code finds, exist in English. Add yours to the list.</summary>
public sealed class KeyFamilyCheck : IContentCheck
{
    private const int MODULE_RANKS = 15, ITEM_RANKS = 6;

    private static IEnumerable<(string Prefix, IEnumerable<object> Values)> Families =>
    [
        ("ShipClass_", Enum.GetNames<UnitClass>()),
        ("ShipRole_", HeroStorage.Const.Roles.Items.Where(role => role.Icon.Length > 0).Select(role => role.Name)),
        ("ModuleRank_", Enumerable.Range(1, MODULE_RANKS).Cast<object>()),
        ("ItemRank_", Enumerable.Range(1, ITEM_RANKS).Cast<object>()),
        ("GameModeUnlocked_", Enum.GetNames<UIHelper.TGameMode>()),
        ("Condition_", Enum.GetValues<ConditionType>().Where(ShipCombatText.IsAnnounced).Append(ConditionType.TemplarPerk).Cast<object>()),
        ("LoadScreen_", Enum.GetNames<GameCore.StartUpStage>().Skip(1)),
    ];

    public bool IsSlow => true;

    public void Run(ContentBuild build)
    {
        foreach (string key in Families.SelectMany(family => family.Values.Select(value => family.Prefix + value)))
            TemplateTextCheck.Require(build, key, new Place("Builder/Windows/KeyFamilyCheck.cs"));
    }
}
