/*
 * Gives the player heroes and items, thins out a deck, and waits for a ship's upgrade effect. The
 * giving and thinning happen in PlayerData.WorkingCopy as the state is entered, and Finish follows
 * even when the copy or the id is missing, so a lesson doesn't stop there. The wait changes
 * nothing and asks ShipWindow anew in each frame.
 */
namespace Game.Modes;

/// <summary>What lessons give, and how they prepare the fleet.</summary>
internal static class FleetActions
{
    private sealed class AddHero : StateAction
    {
        [Serialize] private int heroId = HeroCollection.INVALID_ID;

        public override void OnEnter()
        {
            bool exists = HeroData.Exist(heroId);
            KzLog.Info($"[Fsmkit] AddHero.OnEnter(), hero {heroId} exists: {exists}");
            if (exists)
                Add();
            Finish();
        }

        private void Add()
        {
            if (PlayerData.WorkingCopy is not { } player)
            {
                KzLog.Info("[Fsmkit] AddHero.OnEnter() - PlayerData.WorkingCopy doesn't exist!");
            }
            else if (player.HeroCollection is not { } ships)
            {
                KzLog.Info("[Fsmkit] AddHero.OnEnter() - PlayerData.WorkingCopy.HeroCollection doesn't exist!");
            }
            else if (ships.Contains(heroId))
            {
                KzLog.Info($"[Fsmkit] AddHero.OnEnter() -  player data hero collection already contains hero {heroId}!");
            }
            else
            {
                // The add is handed over as a callback. The Contains test above comes first, so a
                // hero whom the player already has isn't added again.
                ShipCollectedWindow.ObserveShipCollection(() => ships.Add(heroId));
                KzLog.Info($"[Fsmkit] AddHero.OnEnter(), hero {heroId} was added");
            }
        }
    }

    private sealed class AddItem : StateAction
    {
        [Serialize] private int ItemID = ItemStorage.INVALID_ID, Count;

        public override void OnEnter()
        {
            if (ItemData.Exist(ItemID))
                PlayerData.WorkingCopy?.Inventory?.AddRange([new ItemPack(ItemID, Count)]);
            Finish();
        }
    }

    private sealed class ClearDeck : StateAction
    {
        [Serialize] private HeroDeckType type = HeroDeckType.Campaign;

        /// <summary>The ships that the player got last go first.</summary>
        [Serialize] private int keepInDeck;

        public override void OnEnter()
        {
            if (PlayerData.WorkingCopy?.HeroCollection is { } ships && ships.GetDeck(type) is { } deck)
            {
                // The deck's count is read again on each pass. With ships 1, 2, 3, 4, a deck of 1,
                // 3, 4 and keepInDeck 1, the passes for 4 and 3 leave one card, and the loop stops
                // before ship 2.
                for (int i = ships.Count - 1; i >= 0 && deck.Count > keepInDeck; i--)
                    deck.RemoveByHeroId(ships.Heroes[i].Id, sort: false);
            }

            Finish();
        }
    }

    /// <summary>Waits until the ship's window shows an improvement, or has shown it.</summary>
    private sealed class WaitEffect : StateAction
    {
        [Serialize] private State state = State.NotPlaying;
        [Serialize] private Type type = Type.RankUpgrade;

        public enum State { Playing = 0, NotPlaying = 1 }

        public enum Type { RankUpgrade = 0, ModuleUpgrade = 1 }

        public override void OnEnter() => OnFrame();

        public override void OnFrame()
        {
            ShipWindow? ship = UICore.IsLoaded ? UICore.Instance.GetWindow<ShipWindow>() : null;
            bool isPlaying = ship is { live: true }
                && (type == Type.RankUpgrade ? ship.RankUpgradeEffectPlaying : ship.ModuleUpgradeEffectPlaying);
            // A closed window or an unloaded UI counts as not playing, so waiting for NotPlaying
            // ends at once there, and waiting for Playing goes on. An undefined type ends the wait
            // instead of holding the lesson.
            if (!Enum.IsDefined(type) || isPlaying == (state == State.Playing))
                Finish();
        }
    }
}
