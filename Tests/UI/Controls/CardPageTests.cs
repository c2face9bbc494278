/*
 * Builds a page from markup, fills two grids with 40 ship cards and measures the result at three
 * window widths. The test sets the column count on CardPage and then shows it; OnShow clones the
 * card template into the grids, and layout places the divider and the second grid below the first.
 * AreaOf and CardsOf turn widgets into rectangles, so the checks compare edges rather than single
 * positions.
 */
namespace Tests;

/// <summary>
/// The pattern of the long pages: grids that code fills and measures, between headings that layout places, in one scroll view.
/// </summary>
public sealed class CardPageTests : UITest
{
    /// <summary>
    /// Each field attribute names a member of CardPage that receives the element, so the names here
    /// and there must match. The ship card is off because it serves as the template for the clones.
    /// </summary>
    private const string PAGE = """
        <window is="CardPage" title="Fleet" m_zLayer="10">
          <column inset="64" top="110" bottom="40" gap="20">
            <row gap="12">
              <button-small text="[ShipRole_Tank]" repeat="5"/>
              <box w="fill"/>
              <label name="count" text="27 / 40" size="24"/>
              <button-small name="rules" icon="info"/>
            </row>
            <scroll field="m_scroll" h="fill">
              <column gap="24">
                <cells field="m_owned" cellWidth="225" cellHeight="289"/>
                <divider name="divider" text="Not yet built"/>
                <cells field="m_locked" cellWidth="225" cellHeight="289"/>
              </column>
            </scroll>
          </column>
          <ship-card field="m_card" off="true"/>
        </window>
        """;

    [TestCase(1440, 6)]
    [TestCase(1920, 8)]
    [TestCase(2520, 10)]
    public void FortyCardsStandInTheirTwoSectionsInEveryShape(int width, int columns)
    {
        PlayerStart.Begin();
        Backend.window.Resize(width, 1080);
        var page = (CardPage)UI.InstantiateWindow(Build(PAGE).Get<CardPage>()!);
        // Columns has to be set before Show, since OnShow reads it while filling the grids.
        page.Columns = columns;
        page.Show();
        Settle();

        Rect frame = AreaOf(page.m_scroll);
        Rect divider = AreaOf(The<Widget>("divider"));
        Rect owned = CardsOf(page.m_owned);
        Rect locked = CardsOf(page.m_locked);
        // Y grows upwards, so yMax is the top edge. The 24 is the gap of the inner column.
        Assert.That((owned.yMax, divider.yMax, locked.yMax), Is.EqualTo((frame.yMax, owned.yMin - 24, divider.yMin - 24)),
            "each follows the one above");
        // The last card ends 9 short of its cell's width: 8 columns give 8 * 225 - 9 = 1791. The
        // full first section is centred, and the second starts at the same left edge.
        Assert.That((owned.width, owned.center.x, locked.xMin), Is.EqualTo((columns * 225 - 9f, frame.center.x, owned.xMin)).Within(1));
        // Coordinates have their zero in the middle of the canvas, so the right edge of the header
        // is half the width less the inset of 64.
        Assert.That((owned.width <= frame.width, AreaOf(The<Widget>("rules")).xMax), Is.EqualTo((true, UiRoot.canvasSize.x / 2 - 64)));
        Assert.That(page.All<Label>().Where(label => !label.fits).Select(label => label.text), Is.Empty);

        // The wheel turns much further than the page is long; the last row must then stop at the
        // lower edge of the view.
        Play("wheel CardPage.m_scroll -99");
        Assert.That(CardsOf(page.m_locked).yMin, Is.EqualTo(frame.yMin).Within(1));
    }

    /// <summary>
    /// Corners 0 and 2 are diagonal, so their difference is the size.
    /// </summary>
    private static Rect AreaOf(Component part) =>
        part.Get<Widget>()!.worldCorners is var corners ? new Rect(corners[0], corners[2] - corners[0]) : default;

    /// <summary>
    /// Joins the areas of the cards into the smallest rectangle around them. It measures the cards,
    /// not the grid's own widget, and needs at least one card.
    /// </summary>
    private static Rect CardsOf(UIGrid grid) => grid.All<ShipWidgetPlayer>().Select(AreaOf).Aggregate((a, b) =>
        Rect.MinMax(MathF.Min(a.xMin, b.xMin), MathF.Min(a.yMin, b.yMin), MathF.Max(a.xMax, b.xMax), MathF.Max(a.yMax, b.yMax)));

    private sealed class CardPage : Window
    {
        [Serialize] public ScrollView m_scroll = null!;
        [Serialize] public UIGrid m_owned = null!, m_locked = null!;
        [Serialize] private ShipWidgetPlayer m_card = null!;

        public int Columns { get; set; }

        protected override void OnShow()
        {
            List<HeroInstance> ships = PlayerData.Current.HeroCollection.Heroes;
            m_owned.maxPerLine = m_locked.maxPerLine = Columns;
            // The first 27 cards go to the upper grid and 13 to the lower; with 8 columns that
            // makes 4 rows and 2 rows.
            for (int i = 0; i < 40; i++)
            {
                ShipWidgetPlayer card = Clone(m_card, (i < 27 ? m_owned : m_locked).transform);
                card.obj.SetActive(true);
                // Ships repeat when the player has fewer than 40; the collection must not be
                // empty, or the remainder would divide by zero.
                card.SetContent(ships[i % ships.Count]);
            }
        }
    }
}
