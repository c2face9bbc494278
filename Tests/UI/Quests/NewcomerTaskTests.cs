/*
 * Claims the first newcomer task by a played click and checks that the two tasks left keep the
 * colours they had before it.
 */
namespace Tests;

public sealed class NewcomerTaskTests : UITest
{
    [Test]
    public void KeepTheirColoursWhileOthersAreClaimed()
    {
        PlayerStart.Begin();
        WindowGallery.Open("QuestsWindow:Newcomer");
        Until(UI.GetWindow<QuestsWindow>().IsActive);
        Dictionary<string, Color> colours = ReadColours();
        Play("click QuestsWindow.m_newPlayerCards[0].m_claimButton");

        Dictionary<string, Color> left = ReadColours();
        Assert.That(left, Has.Count.EqualTo(2));
        // Compares whole pairs, so a description whose colour has changed fails, while the claimed
        // one may be absent.
        Assert.That(left, Is.SubsetOf(colours));
    }

    /// <summary>By what the tasks ask for.</summary>
    private static Dictionary<string, Color> ReadColours() => UI.GetWindow<QuestsWindow>().All<QuestSlot>()
        .ToDictionary(card => card.All<Label>().First(label => label.name == "m_desc").text, card => card.InChildren<Sprite>()!.color);
}
