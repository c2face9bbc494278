/*
 * Works out the worst case of a destroyer run, in which all picks of a kind came from one pool,
 * and demands that the pool can still fill one more offer. Run counts the picks from the waves and
 * the pools from the abilities' tags, and CheckPool compares them.
 */
using WaveUpgradeType = Game.Data.DestroyerStorage.Constants.WaveUpgradeType;

namespace Builder;

/// <summary>After all the picks of a run each pool of abilities still fills an offer.</summary>
public sealed class DestroyerOffersCheck : IContentCheck
{
    public void Run(ContentBuild build)
    {
        DestroyerStorage.Constants run = DestroyerStorage.Const;
        // Waves beyond WaveCount are not counted.
        var picks = run.Waves.Take(run.WaveCount).SelectMany(wave => wave.upgrades).ToList();
        int actives = picks.Count(pick => pick is WaveUpgradeType.ActiveAbility or WaveUpgradeType.ActivePassiveAbility);
        // Both kinds of picks draw on the active abilities, so the larger offer decides.
        int activeOffer = Math.Max(run.ActiveDropCount, run.ActivePassiveDropCount);
        int passives = PassiveAbilityStorage.Instance.Items.Count(ability => ability.Tags.Has(PassiveAbilityTags.Type.DestroyerAbility));

        CheckPool("SingleTarget", CountActives(AbilityTags.Type.SingleTarget), actives, activeOffer);
        // No more than MaxAOECount of these can be taken, however many picks there are.
        CheckPool("AOE", CountActives(AbilityTags.Type.AOE), Math.Min(actives, run.MaxAOECount), activeOffer);
        CheckPool("passive", passives, picks.Count(pick => pick == WaveUpgradeType.PassiveAbility), run.PassiveDropCount);

        void CheckPool(string name, int size, int taken, int offer)
        {
            // With 6 picks and an offer of 3 a pool needs 9 abilities, so 8 are too few. A pool
            // that is never picked from may have any size.
            if (taken > 0 && size < taken + offer)
                build.Error(run, $"the {name} pool has {size} abilities; {taken} picks and an offer of {offer} need {taken + offer}");
        }
    }

    private static int CountActives(AbilityTags.Type tag) =>
        AbilityStorage.Instance.Items.Count(ability => ability.Tags.Has(AbilityTags.Type.DestroyerAbility) && ability.Tags.Has(tag));
}
