/*
 * Goes through all heroes and reports missing English texts, a missing prefab or icon, and, except
 * for the phantom, a missing currency or ticket. The ticket ids and text keys are gathered once
 * into sets before the loop.
 */
namespace Builder;

/// <summary>A hero can be collected and is described, with all its abilities.</summary>
public sealed class HeroesCheck : IContentCheck
{
    public void Run(ContentBuild build)
    {
        HashSet<int> withTicket = [.. HeroTicketStorage.Instance.Items.Select(ticket => ticket.HeroId)];
        // Only English counts here; a text that lacks just a translation is not reported.
        HashSet<string> texts = [.. build.Texts.Where(line => line.Language == Language.English).Select(line => line.Key)];
        foreach (HeroData hero in HeroStorage.Instance.Items)
        {
            foreach (string key in TextKeys(hero).Where(key => !texts.Contains(key)))
                build.Error(hero, $"there is no English text {key}");

            if (hero.Prefab.Length == 0 || hero.Icon.Length == 0)
                build.Error(hero, "a hero needs an m_prefab and an m_icon");

            // Nobody owns the phantom.
            if (hero.Id == HeroStorage.Const.PhantomId)
                continue;

            if (hero.Blueprint == null)
                build.Error(hero, $"m_blueprintId {hero.BlueprintId} names no currency");
            if (!withTicket.Contains(hero.Id))
                build.Error(hero, "no ticket gives this hero");
        }
    }

    private static IEnumerable<string> TextKeys(HeroData hero)
    {
        // Hero 7 with ability 12 needs hero_7_name_0, hero_7_desc_0, ability_12_name_0 and
        // ability_12_desc_0. Ids that name no ability are left out, so they ask for no texts.
        string[] owners =
        [
            $"hero_{hero.Id}",
            .. hero.AutoAbilities.Concat(hero.ActiveAbilities).Where(AbilityData.Exist).Select(id => $"ability_{id}"),
            .. hero.PassiveAbilities.Where(PassiveAbilityData.Exist).Select(id => $"passiveAbility_{id}"),
        ];
        return owners.SelectMany(owner => (string[])[$"{owner}_name_0", $"{owner}_desc_0"]);
    }
}
