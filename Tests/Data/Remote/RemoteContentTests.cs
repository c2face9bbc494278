/*
 * Loads the remote content, passes its general data through the serializer and back, and checks
 * the copy, so a failure can stem from the loading or from the wire format.
 */
using System.Text.Json.Nodes;

namespace Tests;

[Category("Content")]
public sealed class RemoteContentTests : EngineTest
{
    [Test]
    public void TheFilesOverlayTheDefaultsAndSurviveTheWire()
    {
        var content = RemoteContent.Load();
        GeneralData general = Rududa.Deserialize<GeneralData>(Rududa.Serialize(content.General))!;

        Assert.That(general.UpgradeConfig.MUP_ResetCurrency, Is.EqualTo(CurrencyType.Gold));
        // Compared with a fresh UpgradeConfig, so the test holds when the default itself changes.
        Assert.That(general.UpgradeConfig.MUP_TimerCycle, Is.EqualTo(new UpgradeConfig().MUP_TimerCycle));
        Assert.That(general.ItemStorage.Items, Is.Not.Empty.And.All.Matches<ItemBundleData>(bundle => bundle is { IsEmpty: false }));
        Assert.That(general.DynamicCurrencyConfig.Schedule[0].CurrencyLabel.ContainsKey(Language.English));
        Assert.That(JsonNode.Parse(content.Client.SpaceLootConfigJSON)!["Sources"]![0]!["Levels"]!.AsArray(), Is.Not.Empty);
    }
}
