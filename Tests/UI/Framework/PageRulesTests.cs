/*
 * Feeds small pages written as markup to the page rules, to show that each fault is reported and
 * that its harmless neighbour is not. One test goes through the rules for a single page, the other
 * through the rule for controls beneath the status panel.
 */
namespace Tests;

public sealed class PageRulesTests : UITest
{
    /// <summary>
    /// With null the page must break no rule at all. Otherwise exactly one message must begin with
    /// the given text, and other messages may stand beside it. The plate of 400 x 600 is over the
    /// smallest size of 61,600 and would need 300 of content; a text of size 24 at scale 0.5 comes
    /// to 12, below 18.
    /// </summary>
    [TestCase("<button-main text='A'/><button text='B'/>", null)]
    [TestCase("<row><button-main text='A'/><button-main text='B'/></row>", "2 main buttons")]
    [TestCase("<lead text='For 12500 points'/>", "\"For 12500 points\" has a number in another form")]
    [TestCase("<plate w='400' h='600'><lead text='Short'/></plate>", "a plate of 400 x 600 holds only")]
    [TestCase("<plate w='400'><lead text='Short'/><picture texture='backdrops/hard' size='300'/></plate>", null,
        TestName = "a plate that ends with its content")]
    [TestCase("<picture texture='backdrops/hard' size='600'/><lead text='Bare'/>", "\"Bare\" stands on a picture")]
    [TestCase("<picture texture='backdrops/hard' size='600'/><lead text='Outlined' outline='2'/>", null)]
    [TestCase("<picture texture='backdrops/hard' size='600'/><scrim h='1080'/><lead text='Shaded'/>", null)]
    [TestCase("<picture texture='backdrops/hard' size='600'/>"
        + "<scroll size='400 80'><sprite sprite='kit/row' size='400'><lead text='Low' top='10'/></sprite></scroll>", null,
        TestName = "a row that its list cuts is still the ground of its texts")]
    [TestCase("<box scale='0.5'><strong text='Tiny' size='24'/></box>", "strong: \"Tiny\" is only 12 high")]
    [TestCase("<note text='Its ships are heavy and riveted, and never quite paid off by anybody at all.' w='180'/>", "note: ")]
    [TestCase("<button text='Buy'><strong text='20'/></button>", "\"20\" has other letters than \"Buy\" beside it")]
    [TestCase("<button text='Buy'><price text='20'/></button>", null)]
    [TestCase("<strong text='Under'/><strong text='Over'/>", "strong: \"Over\" overlaps strong: \"Under\"")]
    [TestCase("<strong text='Under'/><sprite sprite='kit/panel-flat' size='200'/><strong text='Over'/>", null)]
    public void AFaultIsNamed(string page, string? fault) =>
        Assert.That(PageRules.BrokenBy(Show(page)), fault is null ? Is.Empty : Has.One.StartsWith(fault));

    [Test]
    public void WhateverCanBePressedUnderTheStatusPanelIsNamed()
    {
        PlayerStart.Begin();
        Window page = Show("<checkbox name='under' right='48' top='24' w='400'/><checkbox name='free' right='48' top='300' w='400'/>");
        UI.ShowWindow<StatusPanel>();
        Until(UI.GetWindow<StatusPanel>().IsActive);
        // Messages begin with the control's name, so one about "free", which lies lower down,
        // would fail the second half.
        Assert.That(PageRules.ControlsUnder(UI.GetWindow<StatusPanel>(), page),
            Is.Not.Empty.And.All.StartsWith("under lies under the status panel's"));
    }
}
