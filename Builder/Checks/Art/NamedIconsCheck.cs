namespace Builder;

/// <summary>
/// Every icon that a table names, or that the game's code gives to a sprite, is a sprite of some atlas, or an interface texture.
/// </summary>
public sealed class NamedIconsCheck : IContentCheck
{
    // Not with every build, so that a table can be played before its pictures are drawn.
    public bool IsSlow => true;

    public void Run(ContentBuild build)
    {
        HashSet<string> pictures = [.. build.Files(Atlas.FOLDER).Concat(build.Files("ui/textures")).Select(file => file.Name)];

        // Once for each picture: a currency's icon is named by dozens of rows.
        IEnumerable<(Place Place, string Icon)> inTables = Icons().DistinctBy(named => named.Icon)
            .Select(named => (Place: build.Tables.PlaceOf(named.Record), named.Icon));
        IEnumerable<(Place Place, string Icon)> inCode =
            from use in CodeIndex.Of(nameof(Game)).Uses
            where use.Name == "set_spriteName"
            from icon in use.Texts
            select (use.Place, icon);
        foreach ((Place place, string icon) in inTables.Concat(inCode))
        {
            if (icon.Length > 0 && !pictures.Contains(Path.GetFileName(icon)))
                build.Report.Error(place, $"there is no sprite or texture \"{icon}\"{ContentReport.Suggest(icon, pictures)}");
        }
    }

    private static IEnumerable<(object Record, string Icon)> Icons()
    {
        var records = DesignData.All.SelectMany(table => table.Records).ToList();
        List<GameplayEvent> events = GeneralData.Current.GameplayEventsData.AllEventsList;
        List<InvasionConfig> invasions = GeneralData.Current.Invasion.Configs;
        return
        [
            .. Checked.Units.SelectMany(unit => unit.Skins.Select(skin => skin.Icon).Prepend(unit.Icon), (unit, icon) => (unit, icon)),
            .. Checked.Abilities.Select(ability => (ability, ability.Icon)),
            .. records.OfType<ItemData>().Select(item => (item, item.Icon)),
            .. records.OfType<ModuleData>().Select(module => (module, module.Icon)),
            .. records.OfType<CrewMemberData>().Select(member => (member, member.Icon)),
            .. records.OfType<DialogData>().SelectMany(dialog => dialog.Entries, (dialog, page) => (dialog, page.Icon)),
            .. HeroStorage.Const.Roles.Items.Select(role => (role, role.Icon)),
            .. GameParamsStorage.Ships.RankColors.Items.SelectMany(
                rank => new[] { rank.FrameBottom, rank.FrameTop }, (rank, frame) => (rank, frame)),
            .. events.Select(live => (live, live.ButtonIcon)),
            .. events.Select(live => (live, live.BackgroundIcon)),
            .. invasions.SelectMany(invasion => invasion.RegularRewards).Select(reward => (reward, reward.RewardIcon)),
            .. invasions.SelectMany(invasion => invasion.RewardsForKill).Select(reward => (reward, reward.RewardForKillIcon)),
        ];
    }
}
