/*
 * Opens the clan boss window on made-up buff bonuses and reads the percentages from its labels.
 */
namespace Tests;

public sealed class ClanBossWindowTests : UITest
{
    [Test]
    public void ABonusThatIsNoWholeNumberIsWrittenShort()
    {
        PlayerStart.Begin();
        // The second expected label is the step from 3.7 to 5.2. As floats these differ by
        // slightly less than 1.5, so the text must be rounded.
        GeneralData.Current.Clans.BossBuffBonus.SetList([new(0, 0), new(3, 3.7f), new(4, 5.2f)]);
        WindowGallery.Open(nameof(ClanBossWindow));
        Settle();
        Assert.That(UI.GetWindow<ClanBossWindow>().All<UILabel>().Select(label => label.text), Is.SupersetOf(["+3.7%", "+1.5%"]));
    }
}
