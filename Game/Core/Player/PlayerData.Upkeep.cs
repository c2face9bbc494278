namespace Game.Core;

public sealed partial class PlayerData
{
    private const int TIME_ZONE_UNKNOWN = -1;

    /// <summary>
    /// Completes a record that was just made or read. The constructor leaves this out, because it needs the design tables.
    /// </summary>
    public void Complete()
    {
        ValidateNameAndAvatar();
        Crew.ValidateMembers();
        ValidateCrew();
        Mail.RemoveAll(IsTooLarge);
    }

    public void ValidateNameAndAvatar()
    {
        if (string.IsNullOrEmpty(Name))
            Name = Names.GetRandomName();

        // The record stores copies; what the tables say now holds, and what they have dropped is replaced.
        AvatarData = ItemData.Get<AvatarData>(AvatarData?.Id ?? ItemStorage.INVALID_ID) ?? Avatars.GetDefaultAvatar() ?? AvatarData;
        FrameData = ItemData.Get<FrameData>(FrameData?.Id ?? ItemStorage.INVALID_ID) ?? Frames.GetDefaultFrame() ?? FrameData;

        string name = Name;
        StringUtils.ReplaceDirtyWords(ref name);
        Name = name;
    }

    /// <summary>Puts the one crew aboard every ship and destroyer, also those gained later.</summary>
    public void ValidateCrew()
    {
        HeroCollection.OnHeroAdded -= Commission;
        HeroCollection.OnHeroAdded += Commission;
        HeroCollection.Heroes.ForEach(hero => hero.Crew = Crew);

        DestroyerCollection.OnDestroyerAdded -= Commission;
        DestroyerCollection.OnDestroyerAdded += Commission;
        DestroyerCollection.Destroyers.ForEach(Commission);
    }

    /// <summary>Measures the device's offset from UTC, once: later travels do not move the player's day.</summary>
    public void UpdateTimeZone()
    {
        if (TimeZone == TIME_ZONE_UNKNOWN)
            TimeZone = (int)DateTimeOffset.Now.Offset.TotalSeconds;
    }

    /// <summary>Titles used to be owned without their avatars: gaining one again brings them.</summary>
    public void TransferOldAvatarToNewFormat()
    {
        foreach (int title in PlayerTitleStorage.Instance.Items.Select(title => title.Id).Where(id => Inventory.GetCount(id) > 0))
            Inventory.Add(new ItemPack(title));

        AvatarData = Avatars.TryGetTitleAvatar() ?? Avatars.GetDefaultAvatar() ?? AvatarData;
        Avatar = null;
    }

    /// <summary>Binds each shop to its part of the configuration. A shop that is bound already stays so.</summary>
    public void InitAfterUpdate()
    {
        MainStoreState.Init(static () => GeneralData.Current.MainStore, "main");
        CrusadeStoreState.Init(static () => GeneralData.Current.CrusadeStore, "crusade");
        ArenaStoreState.Init(static () => GeneralData.Current.ArenaStore, "arena");
        GrandArenaStoreState.Init(static () => GeneralData.Current.GrandArenaStore, "grarena");
        SkinPartStoreState.Init(static () => GeneralData.Current.SkinPartStore, "sp");
        BlueprintsStoreState.Init(static () => GeneralData.Current.BlueprintsStore, "bp");
        DreadnoughtVendorState.Init(static () => GeneralData.Current.DreadnoughtVendorStore, "dn");
        DreadnoughtVendorState2.Init(static () => GeneralData.Current.DreadnoughtVendorStore2, "dn2");
        DreadnoughtVendorState3.Init(static () => GeneralData.Current.DreadnoughtVendorStore3, "dn3");
        DreadnoughtVendorState4.Init(static () => GeneralData.Current.DreadnoughtVendorStore4, "dn4");
        DreadnoughtVendorState5.Init(static () => GeneralData.Current.DreadnoughtVendorStore5, "dn5");
        EventStoreState.Init(static () => GeneralData.Current.EventStore, "evt");
        DynamicEventStoreState.Init(static () => GeneralData.Current.DynamicEventStore, "dynamicEvent");
        ClanStoreState.Init(static () => GeneralData.Current.ClanStore, "cln");
    }

    /// <summary>Takes over the name that the account's platform suggests, once.</summary>
    public void UpdateNameFromSocialNetwork()
    {
        if (SocialNetworkUserData.SocialService_PlayerName is not { Length: > 0 } suggested || suggested == Name)
            return;

        EventManager.SendNameChanged(Name, suggested);
        Name = suggested;
        SocialNetworkUserData.SocialService_PlayerName = "";
    }

    /// <summary>Brings a record from before avatars were items up to date, once.</summary>
    public void CheckAvatarFormat()
    {
        if (IsAvatarTransferredToNewFormat)
            return;

        TransferOldAvatarToNewFormat();
        IsAvatarTransferredToNewFormat = true;
    }

    /// <summary>Forgets the simulated spending of earlier days.</summary>
    public void InvalidateSimulatedBalance()
    {
        DateTime lastPurchaseDay = TimeConverter.ConvertUnixTimeToDateTime(SimulatedLastIAPBalanceUpdateTs).Date;
        if (SimulatedLastIAPBalanceUpdateTs != 0 && lastPurchaseDay < TimeManager.CurrentDateTime.Date)
        {
            SimulatedLastIAPBalanceUpdateTs = 0;
            SimulatedSpentIAPBalance = 0;
        }
    }

    /// <summary>The ship's own look, index 0, is always owned.</summary>
    public bool HasHeroSkin(int heroId, int skinIndex)
    {
        if (HeroData.Get(heroId) is not { } hero || skinIndex > hero.Skins.Count)
            return false;

        HeroSkinData? item = HeroSkinStorage.GetByHeroId(heroId).FirstOrDefault(skin => skin.SkinIndex == skinIndex);
        return skinIndex < 1 || (item != null && Inventory.GetCount(item.Id) > 0);
    }

    void ICallbacks.AfterDeserialize() => Complete();

    private void Commission(HeroInstance hero)
    {
        hero.Crew = Crew;
        HeroCollection.UpdateMaxLevel(Level);
    }

    private void Commission(DestroyerInstance destroyer) => destroyer.Crew = Crew;
}
