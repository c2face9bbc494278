/*
 * Edits the "Misc" section through a server's administration calls and watches the price in
 * GeneralData.Current, first with a misspelt key and then with a new value.
 */
using System.Text.Json.Nodes;

namespace Tests;

/// <summary>What an administrator changes reaches the games that are running, without a restart.</summary>
public sealed class RunningConfigurationTests : GameTest
{
    private const string PRICE = "ChangeNameGoldPrice";

    [Test]
    public void AChangedPriceIsSoonInTheRunningGameAndAMisspeltOneIsRefused()
    {
        using var admin = new BareClient(Server.Address);
        admin.Administrate(TestServer.ADMINISTRATOR, TestServer.PASSWORD);
        string section = admin.Call("ZedivoService/GetGeneralDataJSON", "Misc").As<GeneralDataRequestResult>().json!;

        Assert.That(Set(section.Replace(PRICE, "ChangeNamePrice", StringComparison.Ordinal)), Does.Contain("ChangeNamePrice"));
        // Gives a wrongly accepted change time to arrive; checked at once, the price would look
        // untouched in either case.
        Seconds(15);
        Assert.That(Price, Is.Not.EqualTo(123), "players notice nothing");

        JsonNode misc = JsonNode.Parse(section)!;
        misc[PRICE]!["Count"] = 123;
        // An empty reply means the section was accepted; a refusal names the offending key.
        Assert.That(Set(misc.ToJsonString()), Is.Empty);
        Until(() => Price == 123);

        string Set(string json) => admin.Call("ZedivoService/SetGeneralDataFromJSON", "Misc", json).As<string>();
    }

    private static int Price => ((ResourcePrice)GeneralData.Current.Misc.ChangeNameGoldPrice).Count;
}
