namespace Builder;

/// <summary>
/// The ability that an aura answers with is cast as an active one, and so its damage has a cause that the combat texts know.
/// Without its tag it would also claim the charge of the ship's own active ability.
/// </summary>
public sealed class LentAbilitiesCheck : IContentCheck
{
    public void Run(ContentBuild build)
    {
        foreach ((object owner, AbilityAction action) in Checked.Actions.Where(found => found.Action.Type == ActionType.AuraAdd))
        {
            float[] numbers = action.GetFloatParams();
            bool answers = numbers is [(float)AuraType.OnActionAdd, ..];
            if (numbers.Length < (answers ? 3 : 4))
                build.Error(owner, "m_floatParams of an aura are its type, side, role mask and, unless it is OnActionAdd, its parameter");
            else if (answers && action.AdditionalAbility?.Tags.Has(AbilityTags.Type.PartOfComplexAbility) != true)
                build.Error(owner, "m_additionalAbility must name an ability that is tagged PartOfComplexAbility");
        }
    }
}
