/*
 * Turns a pirate's attack into a dialog with the player. Attack looks up the pirate by Id and
 * gives up when there is no battle to offer or the player sits in a sheltered window. Otherwise it
 * resets the ship's destination, picks a battle, and offers it at once or after a story. Windows,
 * map ship and sound are reached through protected virtual members, so a subclass can replace
 * those and keep the rules. Id must be set before Attack, and PirateShip before a story ends, or
 * no battle follows it.
 */
namespace Game.Modes;

/// <summary>A pirate stops the player, says its piece and offers a battle.</summary>
public class PirateAttackAiBehaviour : AttackAiBehaviourBase
{
    /// <summary>A player who is busy with one of these is left in peace.</summary>
    private static readonly Type[] s_shelters =
    [
        typeof(PirateDialogWindow), typeof(DreadnoughtDialogWindow), typeof(DeckWindow),
        typeof(VIPStore), typeof(VipStoreSkinPurchaseWindow), typeof(VipStoreShipPurchaseWindow),
    ];

    public override int Id { get; set; } = -1;
    public SpaceEntityData? SpaceEntityData { get; private set; }
    public PirateData? PirateData { get; private set; }
    public PirateShip? PirateShip { get; set; }

    protected virtual bool HasWindows => WindowStack.Instance != null;
    protected virtual Type? TopWindow => WindowStack.Instance?.Peek?.Window?.GetType();

    public override void Attack()
    {
        SpaceEntityData = SpaceEntityData.Get(Id);
        PirateData = SpaceEntityData?.SpecificData as PirateData;
        if (PirateData is not { PrefabId: { Count: > 0 } battles, BattleDialogs: var dialogs })
        {
            KzLog.Error($"Space entity {Id} can't attack: it is no pirate with a battle to offer");
            return;
        }

        // The top window is compared by exact type, so a subclass of a listed window gives no
        // shelter. With no window open TopWindow is null, which matches no entry, and the attack
        // goes on.
        if (!HasWindows || s_shelters.Contains(TopWindow))
            return;

        StopPlayer();
        // Picked before any story starts, so the callback offers this same battle however long the
        // telling takes. The pattern above guarantees at least one entry, which keeps index 0
        // valid.
        int battle = battles[battles.Count > 1 ? RandomStatic.Next(battles.Count) : 0];
        if (dialogs.Count == 0)
            OfferBattle(battle);
        else
            TellStory(dialogs[RandomStatic.Next(dialogs.Count)], () => OfferIfStillThere(battle));
        PlaySound(SoundType.Map_Pirate);
    }

    protected virtual void StopPlayer() => EpisodeMap.Instance?.Ship.Alive()?.ResetDestination();

    protected virtual void TellStory(int dialogId, Action then) =>
        ModalWindowManager.Instance.AddModalTask(new StoryWindowTask(dialogId) { OnCompletedCallback = _ => then() });

    protected virtual void OfferBattle(int prefabId) =>
        WindowStack.Instance?.Push<PirateDialogWindow>(window => (window.m_prefabId, window.m_pirateId) = (prefabId, Id));

    protected virtual void PlaySound(SoundType sound) => SoundManager.Instance.PlaySoundOneShot(sound);

    // The player may have left the map while the story was told.
    private void OfferIfStillThere(int prefabId)
    {
        if (HasWindows && PirateShip != null)
            OfferBattle(prefabId);
    }
}
