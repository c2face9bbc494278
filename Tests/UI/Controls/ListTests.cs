/*
 * Tests a recycling list in two ways: filled directly through Open, or page by page through
 * Stream. Stream installs a pretend server that notes each request in m_asked and holds its reply
 * in m_answers until Answer hands it over, so tests decide when a page arrives. InView reads the
 * numbers from the rows on screen, and most checks compare it, or the text from Asked, with what
 * is expected. Both opening methods replace m_list, so one of them comes first in each test.
 */
namespace Tests;

/// <summary>Lists that recycle their rows: 100 high, 16 apart, in a view of 600.</summary>
public sealed class ListTests : UITest
{
    /// <summary>
    /// The pitch is a row of 100 plus the gap of 16. The limit for row objects is 1.4 * 600 / 116 =
    /// 7.2, cut to 7, plus 3, which makes 10.
    /// </summary>
    private const int PITCH = 116, VIEW = 600, MOST_ROWS = (int)(1.4 * VIEW / PITCH) + 3;

    private readonly List<(int Skip, int Count)> m_asked = [];
    private readonly Queue<Action> m_answers = [];
    private NumberList m_list = null!;

    /// <summary>The records whose rows have their middle in view, from the top.</summary>
    private int[] InView =>
        [.. m_list.activeNodes.Where(row => MathF.Abs(row.center.y) < VIEW / 2).OrderByDescending(row => row.center.y)
            .Select(row => row.Number)];

    [Test]
    public void FiveThousandRowsScrollToTheirEndWithAScreenfulOfObjects()
    {
        Open(5000);
        Play("wheel list -10");
        Assert.That(InView, Is.EqualTo(Enumerable.Range(11, 5)));

        m_list.scrollView.SetVertical(0.5f);
        // A view of 600 holds 600 / 116 = 5.2 pitches, so five or six row centres lie inside,
        // depending on where the scrolling stops.
        Assert.That(InView, Has.Length.InRange(5, 6).And.Contain(2500).And.Ordered);
        m_list.scrollView.SetVertical(0.999f);
        Play("wheel list -30");
        Assert.That(InView, Is.EqualTo(Enumerable.Range(4995, 5)));
        // Inactive rows count too, since a list that merely hid its rows would otherwise pass.
        Assert.That(m_list.All<NumberRow>(inactive: true), Has.Count.AtMost(MOST_ROWS));
    }

    [TestCase("remove 2", "0 1 3 4 5")]
    [TestCase("remove 0", "1 2 3 4 5")]
    [TestCase("ignore 1", "0 2 3 4 5")]
    [TestCase("insert 2", "0 1 -1 2 3")]
    [TestCase("clear 0", "")]
    public void RowsFollowTheirRecords(string change, string shown)
    {
        Open(30);
        // The last character of the change is the position of the row, from the top: "remove 2"
        // takes the entry linked to the third row.
        LinkedListNode<Entry> entry = m_list.activeNodes.ElementAt(change[^1] - '0').linkToData!;
        entry.Value.ignored = change.StartsWith("ignore", StringComparison.Ordinal);
        // An ignored entry stays in the data and is skipped when rows are laid out; the word
        // "clear" matches none of the prefixes and ends in the last branch.
        if (change.StartsWith("remove", StringComparison.Ordinal))
            m_list.dataList.remove(entry);
        else if (change.StartsWith("insert", StringComparison.Ordinal))
            m_list.dataList.addBefore(entry, new Entry { ServerData = -1 });
        else if (!entry.Value.ignored)
            m_list.ClearData();
        // The data has been changed behind the rows' back, so the update is told to look for
        // entries that are gone.
        m_list.UpdateList(checkRemoved: true);
        Assert.That(string.Join(' ', InView), Is.EqualTo(shown));
    }

    [Test]
    public void AnInvertedListStartsAtTheBottomAndAShownOneAtItsStartAgain()
    {
        Open(30, "_inverted='true'");
        // Record 0 stands at the bottom, so reading from the top gives 4, 3, 2, 1, 0.
        Assert.That(InView, Is.EqualTo(Enumerable.Range(0, 5).Reverse()));
        Play("wheel list 99");
        Assert.That(InView[0], Is.EqualTo(29));

        // Switching the list off and on must undo the scrolling.
        m_list.obj.SetActive(false);
        m_list.obj.SetActive(true);
        Assert.That(InView, Is.EqualTo(Enumerable.Range(0, 5).Reverse()));
    }

    [TestCase(0, "0+50")]
    [TestCase(30, "30+50 0+30")]
    [TestCase(120, "120+50 70+50")]
    public void TheFirstPageOpensAtItsOffsetAndThePageAboveFollows(int skip, string asked)
    {
        Stream(total: 1000, skip);
        // Until the first page arrives, a spinner is the sole row.
        Assert.That(m_list.activeNodes.Single().linkToData!.Value.itemType, Is.EqualTo(StreamedScrollableListItemType.Spinner));
        Answer();
        // The page above is requested once the first has arrived, and is cut at the start of the
        // data: from 30 just 30 records remain above, so it asks for 0+30. The view still begins
        // at the offset.
        Assert.That((Asked(), InView[0]), Is.EqualTo((asked, skip)));
    }

    [TestCase(ServerResponseCodes.NoData)]
    [TestCase(ServerResponseCodes.OK)]
    public void ARankingGrowsBothWaysAndStopsAskingAtItsEnds(ServerResponseCodes pastTheEnd)
    {
        Stream(total: 230, skip: 120, pastTheEnd);
        // 0 scrolls to the top and 1 to the bottom. There are more visits than pages on each side,
        // and both ends are visited once more at the close, so a needless request would show.
        foreach (int end in (int[])[0, 0, 0, 0, 0, 1, 1, 1, 1, 1, 0, 1])
        {
            Answer();
            m_list.scrollView.SetVertical(end);
        }

        // The page from 220 brings 10 records, which does not yet count as the end; the empty one
        // from 230 does, whether its code is NoData or OK.
        Assert.That(Asked(), Is.EqualTo("120+50 70+50 20+50 0+20 170+50 220+50 230+50"));
        Assert.That((m_list.dataList.count, InView[^1]), Is.EqualTo((230, 229)));
    }

    [Test]
    public void AFailedPageIsAskedAgainAndALateOneIsDropped()
    {
        // With 60 records the request from 60 lies past the end and gets the Maintenance code,
        // which means failure and not the end of the data.
        Stream(total: 60, skip: 0, ServerResponseCodes.Maintenance);
        for (int i = 0; i < 3; i++)
        {
            Answer();
            m_list.scrollView.SetVertical(1);
        }

        Answer();
        // Moving away from the end prompts the list to ask for the failed page again.
        m_list.scrollView.SetVertical(0.9f);
        Assert.That(Asked(), Does.StartWith("0+50 50+50 60+50 60+50"));

        m_list.ClearData();
        m_list.ClearContexts();
        m_list.RequestFirstRecordsFromServer();
        // The data and the contexts are cleared while the request is under way, so its answer
        // belongs to nothing any more and must leave the list empty.
        m_list.ClearData();
        m_list.ClearContexts();
        Answer();
        Assert.That(m_list.HasData, Is.False);
    }

    [Test]
    public void APageThatIsGivenUpLeavesNoPlaceholderAndNoGap()
    {
        Stream(total: 80, skip: 0);
        Answer();
        m_list.scrollView.SetVertical(1);
        // The page from 50 is given up before its answer is delivered; the scrolling up and down
        // then asks for it anew.
        m_list.ClearContexts();
        m_list.scrollView.SetVertical(0);
        m_list.scrollView.SetVertical(1);
        // Both answers for that page are still queued and arrive together. The count of 80 shows
        // that the abandoned one added no second set of records.
        Answer();
        Assert.That(Asked(), Does.StartWith("0+50 50+50 50+50"));
        Assert.That((m_list.dataList.count, m_list.dataList.last!.Value.ServerData), Is.EqualTo((80, 79)));
    }

    [Test]
    public void ARecordThatComesMovesNoRowUnderAPointerAtWork()
    {
        Open(30);
        Dev.Play("press list");
        // The new set is -1 to 28, so a record appears above the row being pressed.
        m_list.Renew(() => Numbers(-1, 30));
        Settle();
        Assert.That(InView, Is.EqualTo(Enumerable.Range(0, 5)), "while a row is held");

        Dev.Play("release");
        // The change also waits for some frames after the release, since a second tap could
        // otherwise land on another row.
        Frames(5);
        Assert.That(InView, Is.EqualTo(Enumerable.Range(0, 5)), "while the next tap may follow");
        Settle();
        Assert.That(InView, Is.EqualTo(Enumerable.Range(-1, 5)));
    }

    [Test]
    public void WhatIsInViewStaysThereWhenOthersComeAndGo()
    {
        Open(30);
        Play("wheel list -10");
        int[] before = InView;
        // Keeps the row object itself, to show later that it still carries the same record and was
        // not reassigned.
        NumberRow held = m_list.activeNodes.First(row => row.Number == before[1]);

        // Records come in at the top, -3 to 1, while those from 2 up to the first visible one
        // disappear. The visible ones are in both sets and must not move.
        m_list.Renew(() => [.. Numbers(-3, 5), .. Numbers(before[0], 30 - before[0])]);
        Assert.That(InView, Is.EqualTo(before));
        Assert.That(held.Number, Is.EqualTo(before[1]));
        // Two records no longer fill the view, and none of the old place is left to keep; the list
        // shows them from its start.
        m_list.Renew(() => Numbers(0, 2));
        Assert.That(InView, Is.EqualTo(new[] { 0, 1 }));
        m_list.Renew(() => []);
        Assert.That(InView, Is.Empty);
    }

    private static IEnumerable<Entry> Numbers(int first, int count) =>
        Enumerable.Range(first, count).Select(number => new Entry { ServerData = number });

    private void Open(int records, string attributes = "")
    {
        // The list is its own scroll view, and the row in it becomes the template through _node.
        // Height, padding and row size match the constants above.
        Show($"""
            <list name="list" is="NumberList" free="true" w="500" h="{VIEW}" pad="0" _scrollView="#self" {attributes}>
              <list-row field="_node" is="NumberRow" h="100"/>
            </list>
            """);
        m_list = The<NumberList>("list");
        m_list.AddData(Numbers(0, records));
        m_list.UpdateList();
        Frames(2);
    }

    private void Stream(int total, int skip, ServerResponseCodes pastTheEnd = ServerResponseCodes.NoData)
    {
        Open(0);
        m_asked.Clear();
        m_answers.Clear();
        // The offset and the request function have to be in place before the first records are
        // requested.
        m_list.firstRequestSkip = skip;
        m_list.serverRequest = (from, count, answer) =>
        {
            m_asked.Add((from, count));
            // The reply is queued and not given at once. It is cut at the total: with 60 records,
            // a request for 50 from 50 yields 50 to 59 with OK, while one from 60 yields nothing
            // and the code chosen by the test.
            m_answers.Enqueue(() => answer([.. Enumerable.Range(from, count).Where(number => number < total)], from < total
                ? ServerResponseCodes.OK : pastTheEnd));
        };
        m_list.RequestFirstRecordsFromServer();
    }

    private void Answer()
    {
        // The number is taken before the loop, because an answer may trigger new requests; those
        // wait for the next call.
        for (int due = m_answers.Count; due > 0; due--)
            m_answers.Dequeue()();
    }

    private string Asked() => string.Join(' ', m_asked.Select(page => $"{page.Skip}+{page.Count}"));

    private sealed class Entry : StreamedScrollableListItemData<int>
    {
        /// <summary>
        /// The number identifies the record, so new Entry objects made by Renew are recognised as
        /// the ones already shown.
        /// </summary>
        public override object Key => ServerData;
    }

    private sealed class NumberList : StreamedScrollableList<Entry, int, NumberRow>;

    private sealed class NumberRow : ScrollableListNode<Entry>
    {
        public int Number { get; private set; }

        /// <summary>
        /// Remembers the record given last, which lets tests see what a recycled row stands for.
        /// </summary>
        public override void SetContent(Entry data) => Number = data.ServerData;
    }
}
