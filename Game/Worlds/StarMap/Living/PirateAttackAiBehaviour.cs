namespace Game.Worlds;

/// <summary>A pirate stops the player, says its piece and offers a battle.</summary>
public class PirateAttackAiBehaviour : AttackAiBehaviourBase
{
    /// <summary>Windows of a battle that is offered or prepared.</summary>
    public static readonly Type[] WithFleetPage = [.. Attention.Encounters, typeof(DeckWindow)];

    public static readonly Type[] WithShops =
        [.. WithFleetPage, typeof(VIPStore), typeof(VipStoreSkinPurchaseWindow), typeof(VipStoreShipPurchaseWindow)];

    public override int Id { get; set; } = -1;
    public SpaceEntityData? SpaceEntityData { get; private set; }
    public PirateData? PirateData { get; private set; }

    /// <summary>Once it is gone, a story that ends offers nothing.</summary>
    public PirateShip? PirateShip { get; set; }

    /// <summary>The ship template that the pirate wears; the offer shows it.</summary>
    public string? Model { get; set; }

    /// <summary>A player who is busy with one of these is left in peace.</summary>
    public IReadOnlyCollection<Type> Shelters { get; init; } = WithShops;

    protected virtual bool HasWindows => WindowStack.Instance != null;
    protected virtual Type? TopWindow => WindowStack.Instance?.Peek?.Window?.GetType();

    /// <summary>A ship that follows a lesson's light could not be sent on after an attack, and under a light nobody could answer.</summary>
    protected virtual bool IsInLesson => NodeMapHelper.TutorialBlocksShipMovement() || UICore.Instance.GetWindow<FocusWindow>().live;

    /// <summary>
    /// Several pirates may reach the player at once, and each would say its piece after the other, or over a lesson's words, or over the
    /// rewards for stars, which open by themselves.
    /// </summary>
    protected virtual bool IsBeingTold => TopWindow == typeof(CampaignProgressRewardsWindow)
        || ModalWindowManager.Instance.HasAdmitted(static task => task is WindowTask told && told.WindowType == typeof(StoryWindow));

    /// <summary>Attacks with one of the fixed fleets that the pirate's record lists.</summary>
    public override void Attack()
    {
        SpaceEntityData = SpaceEntityData.Get(Id);
        PirateData = SpaceEntityData?.SpecificData as PirateData;
        if (PirateData is { PrefabId: { Count: > 0 } battles })
            TryAttack(PirateData, battles[battles.Count > 1 ? RandomStatic.Next(battles.Count) : 0]);
        else
            KzLog.Error($"Space entity {Id} can't attack: it is no pirate with a battle to offer");
    }

    /// <summary>False when the player can't be disturbed now.</summary>
    /// <param name="pirate">Its stories are told first.</param>
    /// <param name="battle">The fixed fleet, or 0 for one that is made to match the player's.</param>
    public bool TryAttack(PirateData pirate, int battle)
    {
        if (!HasWindows || Shelters.Contains(TopWindow) || IsInLesson || IsBeingTold || EpisodeMap.Instance is { IsParking: true })
            return false;

        StopPlayer();
        if (pirate.BattleDialogs is { Count: > 0 } stories)
            TellStory(stories[RandomStatic.Next(stories.Count)], () => OfferIfStillThere(battle));
        else
            OfferBattle(battle);
        PlaySound(SoundType.Map_Pirate);
        return true;
    }

    protected virtual void StopPlayer() => EpisodeMap.Instance?.Ship.Alive()?.Interrupt();

    protected virtual void TellStory(int dialogId, Action then) =>
        ModalWindowManager.Instance.AddModalTask(new StoryWindowTask(dialogId) { OnCompletedCallback = _ => then() });

    protected virtual void OfferBattle(int prefabId) =>
        WindowStack.Instance?.Push<PirateDialogWindow>(window =>
        {
            window.PrefabId = prefabId;
            window.PirateId = Id;
            window.Model = Model;
        });

    protected virtual void PlaySound(SoundType sound) => SoundManager.Instance.PlaySoundOneShot(sound);

    // The player may have left the map while the story was told.
    private void OfferIfStillThere(int prefabId)
    {
        if (HasWindows && PirateShip.Alive() != null)
            OfferBattle(prefabId);
    }
}
