/*
 * Sets the player to each VIP level in turn and checks that the level's privileges tell a purchase
 * count exactly where it differs from the count one level below.
 */
namespace Tests;

/// <summary>What the pages of the Patron levels promise.</summary>
public sealed class PatronTests : UITest
{
    [Test]
    public void ThePagesTellHowOftenTheExchangerAndTheFuelWindowReallySell()
    {
        PlayerStart.Begin();
        (string Key, Func<int> Count)[] sales =
        [
            ("VipPrivilegesWindow_ExchangerPurchase", ExchangerState.Instance.GetMaxCount),
            ("VipPrivilegesWindow_StaminaPurchase", EpisodeStates.Instance.GetMaxStaminaPurchaseCount),
        ];
        foreach ((string key, Func<int> count) in sales)
        {
            // With zero as the start, level 1 has to tell its count as soon as it allows a
            // purchase.
            int told = 0;
            for (int level = 1; level <= GameParamsStorage.Player.MaxVIPLevel; level++)
            {
                PlayerData.Current.VIPLevel = level;
                bool isNew = count() != told;
                told = count();
                Assert.That(VipPrivilegesWindow.GetPrivileges(level).Exists(line => line.Text == TextStorage.GetText(key, told)),
                    Is.EqualTo(isNew),
                    $"{key} at {level}");
            }

            // A count that stayed zero would pass the loop without one expected line.
            Assert.That(told, Is.GreaterThan(0));
        }
    }
}
