/*
 * Turns gestures on the ability buttons into ability use for the attacking side. OnShow must come
 * first: it stores the battle and binds each button's callbacks to its place and ability index,
 * and UpdateContent then refreshes what the buttons show. A tap goes straight to Use, while a drag
 * passes through OnBeginDrag and EndDrag, with m_isDragging joining the two. Both ways ask CanUse
 * and the tutorial block before anything is cast. In a destroyer battle one ship owns the buttons,
 * so UnitAt, IndexAt and CastPosition translate a button's place into that ship's ability.
 */
namespace Game.UI;

/// <summary>
/// The fleet's ability buttons, and what a tap, a drag and a hold on one of them do in the battle. The ships of the scene report
/// their drags here too. The panel only shows and hides the cursor; an ability asks it for its target when it starts.
/// </summary>
public sealed class AbilityPanel : Form
{
    // Both by place.
    [Serialize] private List<AbilityWidget> m_abilities = [];
    [Serialize] private List<AbilityWidget> m_secondAbilities = [];

    /// <summary>
    /// Kept between calls and refilled by IsUnderPointer, so its content means nothing outside that
    /// method.
    /// </summary>
    private readonly List<Collider> m_underPointer = [];
    private BattleInstance? m_battleInstance;
    /// <summary>
    /// True from an accepted drag start until EndDrag, which does nothing without it. A second end
    /// or a late cancel is therefore harmless.
    /// </summary>
    private bool m_isDragging;

    public IReadOnlyList<AbilityWidget> Abilities => m_abilities;

    /// <summary>The player's side while a round is being fought.</summary>
    private Player? Fighting => m_battleInstance is { State: BattleInstanceState.RoundActive } battle ? battle.Agressor : null;

    private bool IsDestroyerBattle => m_battleInstance?.Type == BattleType.Destroyer;

    /// <summary>The ability that the tutorial asked for has been used.</summary>
    public static void OnUseAbility() => TutorialLogic.Current.Special.predefinedAbility = null;

    public AbilityWidget GetAbilityWidget(BattlePos position, int abilityIndex = 0) =>
        (abilityIndex == 0 ? m_abilities : m_secondAbilities)[(int)position];

    public void OnShow(BattleInstance? battle)
    {
        m_battleInstance = battle;
        m_isDragging = false;
        foreach (BattlePos position in Player.Positions)
        {
            Bind(position, 0);
            Bind(position, 1);
        }
    }

    public void UpdateContent()
    {
        if (m_battleInstance is not { } battle)
            return;

        for (int place = 0; place < m_abilities.Count; place++)
        {
            // A destroyer battle has no ship per place, so the unit is null there. The second
            // buttons get that null, and so does a first button whose place holds no ability.
            Unit? unit = IsDestroyerBattle ? null : battle.Agressor.GetUnit((BattlePos)place);
            m_secondAbilities[place].UpdateContent(unit, battle);
            if (IsDestroyerBattle && IndexAt((BattlePos)place, 0) is >= 0 and var index)
                m_abilities[place].UpdateContent(battle.Agressor.GetDestroyerUnit(), battle, AbilityType.Active, index);
            else
                m_abilities[place].UpdateContent(unit, battle);
        }
    }

    public void OnClick(BattlePos position, int abilityIndex)
    {
        if (Fighting is not { } side)
            return;

        EventManager.SendNewPlayerAction($"ability_click_{position}");
        if (CanUse(side, position, abilityIndex) && !IsTutorialBlockUseAbility(position, forClick: true))
            Use(side, position, abilityIndex, Player.AbilityUseMode.Click);
    }

    public void OnBeginDrag(BattlePos position, int abilityIndex)
    {
        if (Fighting is not { } side || BattleCore.GetMode(m_battleInstance!.Type).IsAutomatic)
            return;

        EventManager.SendNewPlayerAction($"ability_drag_{position}");
        // Set before the checks below, so that releasing a refused drag still reaches EndDrag,
        // which cancels the preparation and hides the cursor.
        m_isDragging = true;
        if (!CanUse(side, position, abilityIndex) || IsTutorialBlockUseAbility(position, forDragBegin: true))
            return;

        GetAbilityWidget(position, abilityIndex).IsAiming = true;
        Unit? unit = UnitAt(side, position);
        if (unit is Ship { View: { } view }
            && unit.GetAbility(AbilityType.Active, IndexAt(position, abilityIndex)) is ActiveAbility ability)
            (side.Cursor as CursorManager)?.Show(view, ability);
    }

    public void OnEndDrag(BattlePos position, int abilityIndex) => EndDrag(position, abilityIndex, mayUse: true);

    public void OnHold(BattlePos position)
    {
        if (Fighting is not { } side)
            return;

        EventManager.SendNewPlayerAction($"ability_hold_{position}");
        if (!GameFeatures.IsEnabled(GameFeatures.Type.ShipTooltip) || UnitAt(side, position) is not { } unit)
            return;

        if (IsDestroyerBattle)
            UIHelper.ShowDestroyerTooltip(unit);
        else
            UIHelper.ShowShipTooltip(unit);
    }

    /// <summary>While the tutorial asks for one ability, no other caster, gesture or target is taken.</summary>
    public bool IsTutorialBlockUseAbility(BattlePos position, bool forClick = false, bool forDragBegin = false, bool forDragEnd = false)
    {
        // With no ability asked for, nothing is blocked. Otherwise the gesture is checked first,
        // then the caster, and the target only when a drag ends, since it is not chosen before.
        if (TutorialLogic.Current.Special.predefinedAbility is not { } asked || m_battleInstance?.Agressor is not { } side)
            return false;
        if ((forClick && !asked.click) || ((forDragBegin || forDragEnd) && !asked.drag))
            return true;
        if (!StandsAt(side.GetUnit(position), asked.casterSide, asked.casterPos))
            return true;
        return forDragEnd && !(side.TryGetCursorTarget(out Unit? target) && StandsAt(target, asked.targetSide, asked.targetPos));
    }

    private static bool StandsAt(Unit? unit, BattleSide side, BattlePos position) => unit?.Side == side && unit.Cell?.Position == position;

    /// <summary>
    /// A charge in Preparing is first put back to Available, so the second condition then holds and
    /// the unit stops too. In other charge states the unit stops only if its view is still
    /// preparing or ready to cast.
    /// </summary>
    private static void CancelPreparation(Unit? unit, int abilityIndex)
    {
        if (unit?.GetCharge(AbilityType.Active, abilityIndex) is not { } charge)
            return;

        if (charge.State == AbilityChargeState.Preparing)
            charge.State = AbilityChargeState.Available;
        if (charge.State == AbilityChargeState.Available
            || unit is Ship { View.State: ShipViewState.PrepareAbility or ShipViewState.ReadyToCastAbility })
            unit.StopAbilityPreparation();
    }

    /// <summary>
    /// The index is tested first because a destroyer's place without an ability gives a negative
    /// one, which CastPosition would turn into an invalid position.
    /// </summary>
    private bool CanUse(Player side, BattlePos position, int abilityIndex) =>
        IndexAt(position, abilityIndex) >= 0 && side.CanUseAbility(CastPosition(position), abilityIndex);

    private void Use(Player side, BattlePos position, int abilityIndex, Player.AbilityUseMode mode)
    {
        // A second ability is cast from the button's own place, with preparation and without the
        // mode. It returns before OnUseAbility, so the tutorial's request stays open.
        if (abilityIndex > 0)
        {
            side.UseAbility(position, withPrepare: true, abilityIndex);
            return;
        }

        side.UseAbility(CastPosition(position), mode);
        OnUseAbility();
    }

    /// <summary>
    /// The callbacks are assigned, not added, so showing the panel again replaces them and a tap
    /// still runs once.
    /// </summary>
    private void Bind(BattlePos position, int abilityIndex)
    {
        AbilityWidget button = GetAbilityWidget(position, abilityIndex);
        button.Forget();
        button.OnClicked = () => OnClick(position, abilityIndex);
        button.OnBeginDrag = () => OnBeginDrag(position, abilityIndex);
        button.OnEndDrag = () => OnEndDrag(position, abilityIndex);
        button.OnCancelDrag = () => EndDrag(position, abilityIndex, mayUse: false);
        button.OnHold = () => OnHold(position);

        // Where a hold would show nothing, whoever presses and thinks for a moment still wants to tap or to drag.
        button.CanHold = static () => GameFeatures.IsEnabled(GameFeatures.Type.ShipTooltip);
    }

    private void EndDrag(BattlePos position, int abilityIndex, bool mayUse)
    {
        // Asks for the side and not for Fighting, so a drag that outlasts the round still clears
        // its aim and cursor.
        if (!m_isDragging || m_battleInstance?.Agressor is not { } side)
            return;

        EventManager.SendNewPlayerAction($"ability_drag_end_{position}");
        AbilityWidget button = GetAbilityWidget(position, abilityIndex);
        m_isDragging = false;
        button.IsAiming = false;

        if (mayUse)
            (side.Cursor as CursorManager)?.Settle();

        // In a lesson the asked target may lie under the button.
        bool meant = !IsUnderPointer(button) || (BattleHud.IsTutorial && TutorialLogic.Current.Special.predefinedAbility is not null);
        // Releasing over the button itself takes the drag back, except in a lesson with an asked
        // ability. A cancelled drag comes with mayUse false and lands in the else branch as well.
        if (mayUse && meant && CanUse(side, position, abilityIndex) && !IsTutorialBlockUseAbility(position, forDragEnd: true))
        {
            Use(side, position, abilityIndex, Player.AbilityUseMode.Swipe);
            SoundManager.Instance.PlaySoundOneShot(SoundType.Battle_AbilityRelease);
        }
        else
        {
            CancelPreparation(UnitAt(side, position), IndexAt(position, abilityIndex));
        }

        // Comes last, because the tutorial check and the starting ability need the cursor's
        // target.
        side.Cursor?.Hide();
    }

    private bool IsUnderPointer(AbilityWidget button)
    {
        m_underPointer.Clear();
        UiCamera.HitsUnderTouch(m_underPointer);
        return m_underPointer.Exists(hit => hit.obj == button.obj);
    }

    // All buttons of a destroyer belong to the one ship.
    private Unit? UnitAt(Player side, BattlePos position) => IsDestroyerBattle ? side.GetDestroyerUnit() : side.GetUnit(position);

    /// <summary>
    /// For a destroyer the given abilityIndex is ignored and the place decides. If place 0 is empty
    /// and the first ability sits at place 1, position 1 gives index 0.
    /// </summary>
    private int IndexAt(BattlePos position, int abilityIndex) =>
        IsDestroyerBattle ? PlayerData.Current.Destroyer.GetAbilityIndexAt((int)position) : abilityIndex;

    // The rules take a destroyer's ability index for the position, which is not the button's place when one before it is empty.
    private BattlePos CastPosition(BattlePos position) => IsDestroyerBattle ? (BattlePos)IndexAt(position, 0) : position;
}
