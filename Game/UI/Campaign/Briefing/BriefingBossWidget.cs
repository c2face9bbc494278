/*
 * Picks the boss from a challenge's enemies at the given difficulty and shows her model, the
 * army's description and two modules. With no army or no units SetContent returns early and leaves
 * what was shown before.
 */
namespace Game.UI;

/// <summary>The one enemy that a wreck is about: the ship herself, her story, and what she can do.</summary>
public sealed class BriefingBossWidget : Form
{
    [Serialize] private ShipModelWidget m_ship = null!;
    [Serialize] private UILabel m_desc = null!;
    [Serialize] private ModuleWidgetBase m_activeModule = null!, m_passiveModule = null!;

    public void SetContent(ChallengeData challenge, ChallengeDifficulty difficulty)
    {
        if (ArmyData.Get(challenge.ArmyOrMissionId) is not { } army)
            return;

        List<IUnitInstance> units = [];
        BriefingWindow.GetEnemiesList(challenge.GetEnemy(difficulty), units);
        // The last unit tagged as boss wins; if none has the tag, the first unit stands in.
        if ((units.FindLast(IsBoss) ?? units.FirstOrDefault()) is not { } boss)
            return;

        m_ship.Present(boss);
        m_desc.text = army.Desc;
        m_activeModule.SetContent(boss, ModuleType.Active);
        m_passiveModule.SetContent(boss, ModuleType.Passive);
    }

    protected override void OnInit() => m_ship.AnswerTaps();

    protected override void OnDisabled() => m_ship.DestroyModel();

    private static bool IsBoss(IUnitInstance unit) => unit.BaseData?.TagsEnum.Has(UnitTags.Type.Boss) == true;
}
