/*
 * Plays a list of comic pages on a timer and reports when the story ends. OnShow rewinds the pages
 * and opens the first; OnWindowUpdate then counts nextTimer down, and each time it runs out Next
 * shows one more frame or part, or turns a finished page. The last page and a second tap both lead
 * to EndComics, whose _completed flag stops the timer and further taps until the next OnShow.
 */
using System.Collections;

namespace Game.UI;

/// <summary>Tells a story in pictures, at its own pace. A tap offers to skip the rest, and a second one does.</summary>
[StaysOnBack]
public sealed class ComicsWindow : Window
{
    [Serialize] private List<ComicsPage> _pages = [];
    [Serialize] private AudioSource? _backgroundMusic;
    [Serialize] private float _musicDelaySinceStart;
    [Serialize] private float _pageFadeTime = 0.1f;
    [Serialize] private Panel _skipPanel = null!;
    [Serialize] private float _skipDisplayTime = 1.5f;
    [Serialize] private float _skipFadeTime = 0.5f;

    private float nextTimer;
    private bool _completed;
    private int curPage;

    /// <summary>Runs after each end, also a skipped one.</summary>
    public Action? OnComicsEndAction { get; set; }

    protected override void OnInit()
    {
        BindInputEvent(InputEvent.Next, OfferToSkip);
        // Turns a click into the same input event, so that both ways end in OfferToSkip.
        OnBackgroundClick(() => TriggerInput(InputEvent.Next, inputDevice: InputDevice.MouseOrTouch));
        HideSkipPanel();
        _pages.ForEach(page => page.obj.SetActive(true));
    }

    protected override void OnShow()
    {
        // After a skip the prompt is still up, and the first tap of the next story would end it.
        HideSkipPanel();
        // The first update in which time has passed goes below zero and brings the first frame.
        nextTimer = 0;
        curPage = 0;
        _completed = false;
        foreach (ComicsPage page in _pages)
        {
            page.Reset();
            page.obj.SetActive(false);
        }

        StartRoutine(PlayMusic());
        EventManager.SendComicsStart();
        if (_pages.Count > 0)
            OpenPage(_pages[0]);
        else
            EndComics(skipped: false);
    }

    protected override void OnHide() => _backgroundMusic?.Stop();

    protected override void OnWindowUpdate()
    {
        if (_completed)
            return;

        nextTimer -= Time.delta;
        if (nextTimer < 0)
            Next();
    }

    [Sample]
    private static void Story(ComicsWindow window) => window.OnComicsEndAction = null;

    private static void OpenPage(ComicsPage page)
    {
        page.Alpha = 1;
        page.obj.SetActive(true);
    }

    private void Next()
    {
        if (_completed)
            return;

        ComicsPage page = _pages[curPage];
        if (page.Completed)
        {
            NextPage();
            return;
        }

        page.Next();
        // Read after the step, since TTR belongs to what was shown last. A page that has just
        // become complete thus still gets its reading time before the next call turns it.
        nextTimer = page.TTR;
    }

    private void NextPage()
    {
        ComicsPage page = _pages[curPage];
        TweenAlpha.Begin(page.obj, _pageFadeTime, 0);
        StartRoutine(DelayedPageDeactivation(page));
        // Until the story is completed, curPage must be a valid index, so the end is checked
        // before the next page is opened.
        curPage++;
        if (curPage == _pages.Count)
        {
            EndComics(skipped: false);
            return;
        }

        OpenPage(_pages[curPage]);
        nextTimer = _pages[curPage].TTR;
    }

    private void EndComics(bool skipped)
    {
        EventManager.SendComicsEnd(skipped);
        // Set before the callback, which may show this window again: OnShow then clears the flag,
        // and nothing here sets it afterwards.
        _completed = true;
        Hide();
        OnComicsEndAction?.Invoke();
    }

    private void OfferToSkip()
    {
        if (_completed)
            return;

        // The panel's active state is the memory of the first tap. With fades of 0.5 and a display
        // of 1.5 seconds, a second tap counts for 2.5 seconds, also while the prompt fades out.
        if (_skipPanel.obj.active)
            EndComics(skipped: true);
        else
            StartRoutine(ShowSkipPanel());
    }

    private void HideSkipPanel()
    {
        _skipPanel.alpha = 0;
        _skipPanel.obj.SetActive(false);
    }

    private IEnumerator ShowSkipPanel()
    {
        _skipPanel.obj.SetActive(true);
        TweenAlpha.Begin(_skipPanel.obj, _skipFadeTime, 1);
        yield return Wait.Seconds(_skipFadeTime + _skipDisplayTime);
        TweenAlpha.Begin(_skipPanel.obj, _skipFadeTime, 0);
        yield return Wait.Seconds(_skipFadeTime);
        _skipPanel.obj.SetActive(false);
    }

    /// <summary>
    /// Takes the page as a parameter, because curPage has already moved on when the wait is over.
    /// </summary>
    private IEnumerator DelayedPageDeactivation(ComicsPage page)
    {
        yield return Wait.Seconds(_pageFadeTime);
        page.obj.SetActive(false);
    }

    private IEnumerator PlayMusic()
    {
        yield return Wait.Seconds(_musicDelaySinceStart);
        // Reads the mute setting when the music starts, after the delay, and not when the window
        // opens.
        _backgroundMusic?.mute = MusicManager.Mute;
        _backgroundMusic?.Play();
    }
}
