namespace Builder;

/// <summary>Prize wheels hold plain items: they give what a slot lists, and open no bundle.</summary>
public sealed class PrizeWheelsCheck : IContentCheck
{
    public void Run(ContentBuild build)
    {
        foreach (RouletteRewardConfig slot in GeneralData.Current.RouletteConfigsStorage.RouletteConfigs.SelectMany(
            wheel => wheel.RewardConfigs))
        {
            foreach (SecureItemPack pack in slot.Items.Where(pack => pack.ItemData is ItemBundleData))
                build.Error(slot, $"slot {slot.SlotId} holds the bundle {pack.Id}, which the wheel would not open; list its items instead");
        }
    }
}
