namespace Builder;

/// <summary>An immediate auto or active charge throws when it is used, and a passive charge of length 0 never fills.</summary>
public sealed class ChargeTimesCheck : IContentCheck
{
    private const float IMMEDIATE = AbilityCharge.MinTimeForImmediateCharge;

    public void Run(ContentBuild build)
    {
        foreach (AbilityData ability in AbilityStorage.Instance.Items)
        {
            // An ability that an aura lends may go without a cooldown.
            bool needsNoCharge = ability.ChargeTime == 0 && ability.Tags.Has(AbilityTags.Type.PartOfComplexAbility);
            if (!needsNoCharge && (ability.ChargeTime <= IMMEDIATE || ability.FirstChargeTime is > 0 and <= IMMEDIATE))
                build.Error(ability, $"the charge times of an auto or active ability must exceed {IMMEDIATE} s");
        }

        foreach (PassiveAbilityData passive in PassiveAbilityStorage.Instance.Items.Where(passive => passive.ChargeTime < IMMEDIATE))
            build.Error(passive, $"m_chargeTime {passive.ChargeTime} never fills; an immediate passive has exactly {IMMEDIATE}");
    }
}
