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
    }

    public void ValidateNameAndAvatar()
    {
        if (string.IsNullOrEmpty(Name))
            Name = Names.GetRandomName();

        // The record stores copies; what the tables say now holds, and what they have dropped is replaced.
        AvatarData = ItemData.Get<AvatarData>(AvatarData?.Id ?? ItemStorage.INVALID_ID) ?? Avatars.GetDefaultAvatar() ?? AvatarData;
        FrameData = ItemData.Get<FrameData>(FrameData?.Id ?? ItemStorage.INVALID_ID) ?? Frames.GetDefaultFrame() ?? FrameData;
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

    /// <summary>Forgets the simulated spending of earlier days.</summary>
    public void InvalidateSimulatedBalance()
    {
        DateTime lastPurchaseDay = TimeConverter.ConvertUnixTimeToDateTime(SimulatedLastIAPBalanceUpdateTs).Date;
        if (SimulatedLastIAPBalanceUpdateTs != 0 && lastPurchaseDay < TimeManager.CurrentDateTime.Date)
            (SimulatedLastIAPBalanceUpdateTs, SimulatedSpentIAPBalance) = (0, 0);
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
