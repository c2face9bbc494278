/*
 * Switches two lists of objects in opposition, so that a call for one side shows its list and
 * hides the other.
 */
namespace Game.Scene;

/// <summary>Shows one side's variant of an effect.</summary>
public sealed class SetActiveByBattleSide : Component
{
    [Serialize] private List<SceneObject> m_agressor = [];
    [Serialize] private List<SceneObject> m_defender = [];

    public void SetActive(BattleSide battleSide)
    {
        // Another value leaves both lists as they stand, instead of hiding both.
        if (battleSide is not (BattleSide.Agressor or BattleSide.Defender))
            return;

        foreach (SceneObject variant in m_agressor)
            variant.Alive()?.SetActive(battleSide == BattleSide.Agressor);

        foreach (SceneObject variant in m_defender)
            variant.Alive()?.SetActive(battleSide == BattleSide.Defender);
    }
}
