/*
 * Builds a window from the template generated for its type and checks that every serialized part
 * is there. DraftWindow has one property for each kind of part, and all but the list start as
 * null, so only the template can have filled them.
 */
using Builder;

namespace Tests;

/// <summary>The templates that windows get until they have their own.</summary>
public sealed class PlainTemplateTests : UITest
{
    [Test]
    public void EveryFieldIsFilled()
    {
        var window = (DraftWindow)UI.InstantiateWindow(Build(PlainTemplate.For(typeof(DraftWindow)), nameof(DraftWindow)).Get<Window>()!);
        window.Show();
        Settle();
        // An empty list gives null here, so Tabs needs at least one entry. Timer and Card are
        // looked into, as their own parts must be filled as well.
        object?[] parts = [window.Title, window.Tabs.FirstOrDefault(), window.Bar, window.Group, window.Timer.Label, window.Card.Caption];
        Assert.That(parts, Has.None.Null);
    }

    private sealed class DraftWindow : Window
    {
        [Serialize] public UILabel Title { get; set; } = null!;
        [Serialize] public List<TitleWidget> Tabs { get; set; } = [];
        [Serialize] public UISlicedProgressBar Bar { get; set; } = null!;
        [Serialize] public SceneObject Group { get; set; } = null!;
        [Serialize] public DraftTimer Timer { get; set; } = null!;
        [Serialize] public DraftCard Card { get; set; } = null!;
    }

    /// <summary>
    /// A plain class with no place in the scene, so its label has to be found through the window
    /// that holds it.
    /// </summary>
    private sealed class DraftTimer
    {
        [Serialize] public UILabel Label { get; set; } = null!;
    }

    /// <summary>
    /// Unlike the timer this is a Form, with serialized parts of its own.
    /// </summary>
    private sealed class DraftCard : Form
    {
        [Serialize] public UILabel Caption { get; set; } = null!;
    }
}
