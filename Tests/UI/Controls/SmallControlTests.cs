/*
 * Builds one small control at a time from markup, sets it going and compares its geometry, its
 * order or what it reports with numbers that can be worked out by hand. Most of the expected
 * values follow from the sizes in the markup, so a change there needs new numbers in the cases.
 * MeasuredBar exists only to let the bar's test see the drawn corners.
 */
namespace Tests;

/// <summary>Bars, grids, stretches and swipes.</summary>
public sealed class SmallControlTests : UITest
{
    /// <summary>
    /// The bar is 200 wide around its middle, so it reaches from -100 to 100. The borders are
    /// fractions of that width and the value fills the part between them: 0.25 to 0.75 is -50 to
    /// 50, and half of it ends at 0. Inverted, it fills from the right border, 0 to 50. A value of
    /// 1.5 fills no more than 1 does.
    /// </summary>
    [TestCase(0, 1, 1, false, -100, 100)]
    [TestCase(0, 1, 1.5f, false, -100, 100)]
    [TestCase(0, 1, 0.5f, false, -100, 0)]
    [TestCase(0.25f, 0.75f, 0.5f, false, -50, 0)]
    [TestCase(0.25f, 0.75f, 0.5f, true, 0, 50)]
    public void ABarDrawsOnlyItsFilledPart(float left, float right, float value, bool inverted, float from, float to)
    {
        Show("<sprite name='bar' is='MeasuredBar' sprite='kit/row' size='200 60'/>");
        MeasuredBar bar = The<MeasuredBar>("bar");
        bar.SetLeftBorder(left);
        bar.SetRightBorder(right);
        bar.m_isInverted = inverted;
        TweenProgressBar.Begin(bar, 0.2f, 0, value);
        Settle();
        Assert.That(bar.Drawn, Is.EqualTo((from, to)).Within(2.5f));
    }

    /// <summary>
    /// Places are given for c, a and b in this order, whatever order the grid uses. The inactive
    /// child takes no cell: with two per line, b follows directly as the first of the second line.
    /// Sorted, a comes first at 10 and c last at 210, and the padding is added once to the size:
    /// 300 + 10 by 50 + 5.
    /// </summary>
    [TestCase("maxPerLine='2'", "0,0 100,0 0,-50", "200 100")]
    [TestCase("", "0,0 100,0 200,0", "300 50")]
    [TestCase("maxPerLine='2' arrangement='Vertical'", "0,0 0,-50 100,0", "200 100")]
    [TestCase("sorted='true' cornerPadding='10 5'", "210,-5 10,-5 110,-5", "310 55")]
    public void AGridPlacesItsActiveChildren(string attributes, string places, string size)
    {
        Show($"<box name='grid' is='UIGrid' cellWidth='100' cellHeight='50' {attributes}>" +
            $"<box name='c'/><box off='true'/><box name='a'/><box name='b'/></box>");
        UIGrid grid = The<UIGrid>("grid");
        IEnumerable<Vector3> shown = "cab".Select(name => The<Transform>($"{name}").localPosition);
        Assert.That(string.Join(' ', shown.Select(place => $"{(int)place.x},{(int)place.y}")), Is.EqualTo(places));
        Assert.That($"{grid.bounds.size.x} {grid.bounds.size.y}", Is.EqualTo(size));
    }

    [Test]
    public void AnInvertedGridMirrorsTheDepthTooAndAnEmptyOneIsAsWideAsItsLines()
    {
        Show("<box name='grid' is='UIGrid' maxPerLine='3' inverted='true' hideInactive='false'><box name='a'/><box name='b'/></box>");
        UIGrid grid = The<UIGrid>("grid");
        // The grid has no cell width in its markup and uses 200. As the second child b would stand
        // at 200, and inverted it stands at -200, with its depth of 9 turned to -9.
        The<Transform>("b").localPosition = new Vector3(0, 0, 9);
        grid.Reposition();
        Assert.That(The<Transform>("b").localPosition, Is.EqualTo(new Vector3(-200, 0, -9)));

        // Now no child counts as active, yet the width is still that of a full line, 3 * 200,
        // while the height is 0.
        grid.customGetActive = _ => false;
        grid.hideInactive = true;
        Assert.That(grid.bounds.size, Is.EqualTo(new Vector3(600, 0, 0)));
    }

    [Test]
    public void AGridAnswersAboutRowsFromItsSavedOrder()
    {
        Show("<box name='grid' is='UIGrid' maxPerLine='2'><box name='c'/><box name='a'/><box name='b'/></box>");
        UIGrid grid = The<UIGrid>("grid");
        SceneObject b = The<Transform>("b").obj;
        SceneObject c = The<Transform>("c").obj;
        Assert.That(grid.GetElemPosition(c), Is.EqualTo(new Game.UI.Position(-1, -1)));

        // Until the order is saved, an element's position is -1, -1. The saved order goes by name
        // and not by the markup: a and b fill the first row, and c begins the second at 0, 1.
        grid.SaveOrder();
        Assert.That((grid.GetElemPosition(c), grid.GetObjectAtPos(1, 0), grid.GetPreviousElement(c)),
            Is.EqualTo((new Game.UI.Position(0, 1), b, b)));
        Assert.That((grid.IsLastInRow(b), grid.IsFirstInRow(b), grid.IsFirstInRow(c)), Is.EqualTo((true, false, true)));

        grid.DestroyElementFromTable(grid.getRightRelativeTo(b));
        // A frame passes before the children are counted. Of the three, one is left.
        Frames();
        Assert.That((grid.GetActiveCount(), grid.transform.childCount), Is.EqualTo((1, 1)));
    }

    /// <summary>
    /// UIStretch takes the offset away and cuts the fraction: 512 - 0.4 gives 511, and 384 - 4
    /// gives 380. UIStretch1 rounds: 1023.6 gives 1024 and 766.5 gives 766. Filling at 16 to 9
    /// takes the height as it is, 768 * 16 / 9 = 1365; the last case uses the widget's own 100 by
    /// 80, so 1024 wide is 819 high.
    /// </summary>
    [TestCase("UIStretch", "style='Both' relativeSize='0.5 0.5' sizeOffset='0.4 4'", 511, 380)]
    [TestCase("UIStretch", "style='Horizontal'", 1024, 80)]
    [TestCase("UIStretch", "style='FitInternalKeepingRatio' initialSize='16 9'", 1024, 576)]
    [TestCase("UIStretch1", "style='FillKeepingRatio' initialSize='16 9'", 1365, 768)]
    [TestCase("UIStretch1", "style='Both' borderPadding='0.4 1.5'", 1024, 766)]
    [TestCase("UIStretch1", "style='FillKeepingRatioUsingIgnoringInitialSize'", 1024, 819)]
    public void AStretchFollowsItsContainer(string component, string attributes, int width, int height)
    {
        string container = component == "UIStretch" ? "widgetContainer" : "container";
        Show($"<box id='room' size='1024 768'/><box name='fitted' is='{component}' size='100 80' {container}='#room' {attributes}/>");
        Assert.That(The<Widget>("fitted").localSize, Is.EqualTo(new Vector2(width, height)));
    }

    [TestCase("-60,0 -120,10", "Left")]
    [TestCase("0,-60", "Down")]
    [TestCase("9,0", "", TestName = "a tap is no swipe")]
    [TestCase("-40,60", "", TestName = "nor is a diagonal")]
    [TestCase("-60,0 -60,200", "", TestName = "nor a stroke that turns")]
    [TestCase("2,0 4,0 6,0 8,0 10,0 12,0 200,0", "", TestName = "nor one that begins slowly")]
    public void ASwipeIsQuickAndStraight(string way, string reported)
    {
        Show("<box name='pages' is='SwipeNotifier'/>");
        List<SwipeDirection> swipes = [];
        The<SwipeNotifier>("pages").onSwipe = swipe => swipes.Add(swipe.direction);
        // The points are offsets from the middle of the screen, with y upwards, and the stroke
        // begins at 0,0 in each case.
        Stroke([.. $"0,0 {way}".Split(' ').Select(point => point.Split(','))
            .Select(xy => new Vector2(960 + int.Parse(xy[0]), 540 + int.Parse(xy[1])))]);
        Frames();
        Assert.That(string.Join(' ', swipes), Is.EqualTo(reported));
    }

    [Test]
    public void ALongListGetsWhatIsInViewAtOnceAndEachOtherCardOnceInLaterFrames()
    {
        Window window = Show("<row><badge name='first'/></row>");
        List<NotificationWidget> badges = [The<NotificationWidget>("first")];
        List<int> filled = [];
        // The first three are filled before StartRoutine returns, and the list itself has grown to
        // three by then. The other ten follow within five frames, in order and without a repeat.
        window.StartRoutine(UIHelper.InitWidgetsGradually(badges, 13, inView: 3, (index, _) => filled.Add(index)));
        Assert.That((filled.Count, badges.Count), Is.EqualTo((3, 3)));
        Frames(5);
        Assert.That(filled, Is.EqualTo(Enumerable.Range(0, 13)));

        // Thirteen badges exist now, so all twelve are filled at once, 13 + 12 = 25 calls, and the
        // thirteenth is no longer among the active ones.
        window.StartRoutine(UIHelper.InitWidgetsGradually(badges, 12, inView: 3, (index, _) => filled.Add(index)));
        Assert.That((filled.Count, window.All<NotificationWidget>().Count), Is.EqualTo((25, 12)), "those that exist need not wait");
    }

    [Test]
    public void AListOfCardsGrowsFromItsFirstAndHidesWhatIsLeft()
    {
        Window window = Show("<row><badge name='first'/></row>");
        List<NotificationWidget> badges = [The<NotificationWidget>("first")];
        UIHelper.InitWidgets(badges, 4);
        // Of four badges the fourth is left over and hidden. The first is given 0 and does not
        // show either, so only 1 and 2 are found.
        UIHelper.InitWidgets(badges, 3, (index, badge) => badge.SetValue(index), rename: true);
        Assert.That(window.All<NotificationWidget>()
            .Select(badge => $"{badge.name} {badge.InChildren<Label>()!.text} {badge.Parent == window}"),
            Is.EqualTo((string[])["_Item_0001 1 True", "_Item_0002 2 True"]));
    }

    [Test]
    public void ARewardTakesTheCardOfItsKindAndMarksOnlyWhatIsNew()
    {
        PlayerStart.Begin();
        Show("""
            <box name="reward" is="BattlepassRewardWidget">
              <item-card field="m_commonReward"/><item-card field="m_currencyReward"/>
                <ship-card field="m_shipReward"/><icon field="m_newItemLabel"/>
            </box>
            """);
        AvatarData rare = AvatarStorage.Instance.Items.First(avatar => !Avatars.IsAvailableAvatar(avatar));
        HeroTicketData owned = HeroTicketStorage.Instance.Items.First(ticket => PlayerData.Current.HeroCollection.Contains(ticket.HeroId));
        int gold = CurrencyStorage.Const.GoldId;
        // One widget serves all four calls in turn, so each must also hide what the last one
        // showed. The avatar is not yet the player's and gets the label, the ticket's hero is
        // already his and gets none, and a count of 0 shows nothing.
        Assert.That((string[])[Shown(rare.Id, 1), Shown(gold, 50), Shown(owned.Id, 1), Shown(gold, 0)],
            Is.EqualTo((string[])["m_commonReward m_newItemLabel", "m_currencyReward", "m_shipReward", ""]));

        static string Shown(int id, int count)
        {
            BattlepassRewardWidget reward = The<BattlepassRewardWidget>("reward");
            reward.UpdateContent(new SecureItemPack(id, count));
            return string.Join(' ', reward.All<Transform>().Where(part => part.parent == reward.transform).Select(part => part.name));
        }
    }

    private sealed class MeasuredBar : UISlicedProgressBar
    {
        public (float From, float To) Drawn { get; private set; }

        protected override void OnFill(Geometry into)
        {
            // The base has to fill the geometry before it is measured. Min and Max throw on an
            // empty sequence, so a bar without corners counts as 0 to 0.
            base.OnFill(into);
            Drawn = into.vertices.Count == 0 ? default : (into.vertices.Min(corner => corner.x), into.vertices.Max(corner => corner.x));
        }
    }
}
