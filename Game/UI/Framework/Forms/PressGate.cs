namespace Game.UI;

/// <summary>
/// One press, one order. Until what a press has ordered can be seen, the windows that it found open take no other, by whatever finger or
/// key: the second half of a double click would pay again, or open the same once more.
/// </summary>
public static class PressGate
{
    /// <summary>So long a payment is looked at before the next one can be meant.</summary>
    private const float PAYMENT_SECONDS = 0.4f;

    /// <summary>What takes longer to show waits for something else than the player, and the page must not be dead meanwhile.</summary>
    private const float LONGEST_WAIT = 1;

    private const float DOUBLE_CLICK_SECONDS = 0.5f, DOUBLE_CLICK_PIXELS = 10;

    /// <summary>So fast nobody has read what a button says now that it has been pressed.</summary>
    private const float READING_SECONDS = 0.3f;

    /// <summary>Taps on one button that come faster are one, also where each tap in a row is meant.</summary>
    private const float TAP_SECONDS = 0.12f;

    private static readonly Vector2 s_nowhere = new(float.NegativeInfinity, 0);

    private static Press s_last = new(null, null, 0, double.NegativeInfinity, s_nowhere, 0);

    /// <summary>When something last came into view that had been paid for before.</summary>
    private static double s_deliveredAt = double.NegativeInfinity;

    /// <summary>Whether the player has only just seen what he has paid for.</summary>
    public static bool IsPaymentFresh => PlayerData.WorkingCopy is { } player
        && Time.real < Math.Max(player.Inventory.LastTakenAt, s_deliveredAt) + PAYMENT_SECONDS;

    private static bool IsWindowOnItsWay => Time.real < s_last.Time + LONGEST_WAIT
        && (ModalWindowManager.Instance.IsOpening || WindowStack.Instance is { IsTurning: true });

    /// <summary>Whether a press on that control would be heard now, and would hurry no other button.</summary>
    public static bool IsOpenTo(SceneObject control) => !IsStray(control) && !IsAwaitingOrder(control);

    /// <summary>Asked when the pointer presses a control.</summary>
    public static bool TakesPress(SceneObject control)
    {
        // One that isn't heard is not noted, or whoever clicks on and on would never be heard again.
        if (IsStray(control) || (IsAwaitingOrder(control) && !IsFreeAfterOrder(control)))
            return false;

        if (control.InParents<Window>() is not { IsLocked: true })
            Note(control, Input.pointer);
        return true;
    }

    /// <summary>Asked when a key was struck that means something to the window.</summary>
    public static bool TakesKey(Window window)
    {
        if (IsAwaitingOrder(window.obj))
            return false;

        Note(window.obj, s_nowhere);
        return true;
    }

    /// <summary>
    /// To be called when the server has brought what was paid for, such as another opponent: nobody wants the next before he has seen this.
    /// </summary>
    public static void NoteDelivery() => s_deliveredAt = Time.real;

    /// <summary>
    /// Ends when no tap has come for so long, which may be at once. What comes in under a tapping finger waits for it: the next tap would
    /// press it, and was meant for what had been there.
    /// </summary>
    public static IEnumerator WaitForLastTap(float quietSeconds)
    {
        while (Time.real - Input.lastPress < quietSeconds)
            yield return null;
    }

    /// <summary>
    /// Whether a tap has just ended that means to skip what has been shown since then. The second half of the double click that ordered it
    /// has seen nothing of it yet.
    /// </summary>
    public static bool IsSkipping(double since) => Input.Up(Key.Mouse0) && Time.real >= since + DOUBLE_CLICK_SECONDS;

    /// <summary>Whether something that was open at the last press has to wait for what that has ordered.</summary>
    public static bool IsAwaitingOrder(SceneObject control) => ShowingOf(control) <= s_last.LastShowing
        && (UIButton2.Acting is not null || IsWindowOnItsWay || (IsPaymentFresh && !IsTappedInARow(control)));

    /// <summary>
    /// Whoever presses something else no longer looks at the last button's release. Its action runs at once, on the page as the player saw
    /// it, and then the new press is heard if it still meets what it was meant for.
    /// </summary>
    private static bool IsFreeAfterOrder(SceneObject control)
    {
        if (UIButton2.Acting is not { } button || IsSameTap(control, button))
            return false;

        string? caption = CaptionOf(control);
        button.ActNow();
        return !IsAwaitingOrder(control) && UiCamera.HitAt(Input.pointer) == control
            && (CaptionOf(control) == caption || IsTappedOn(control));
    }

    /// <summary>What was pressed last need not be the button that acts: a lesson's light lies over it, or the finger has slid.</summary>
    private static bool IsSameTap(SceneObject control, UIButton2 button) => (control == s_last.Control || control == button.obj)
        && !(IsTappedOn(control) && Time.real >= s_last.Time + TAP_SECONDS);

    /// <summary>
    /// The second half of a double click acts on the control of the first half or not at all: what the first has uncovered may cost
    /// something.
    /// </summary>
    private static bool IsStray(SceneObject control) => Time.real < s_last.Time + DOUBLE_CLICK_SECONDS
        && Vector2.Distance(Input.pointer, s_last.Pixel) < DOUBLE_CLICK_PIXELS
        && ((control, ShowingOf(control)) != (s_last.Control, s_last.Showing) || HasNewMeaning(control));

    /// <summary>What has claimed a letter's goods removes the letter next.</summary>
    private static bool HasNewMeaning(SceneObject control) => Time.real < s_last.Time + READING_SECONDS
        && CaptionOf(control) != s_last.Caption && !IsTappedOn(control);

    /// <summary>Not so when another window has taken the payment: by closing it may have uncovered the control under the finger.</summary>
    private static bool IsTappedInARow(SceneObject control) => IsTappedOn(control) && ShowingOf(control) == s_last.Showing;

    private static bool IsTappedOn(SceneObject control) => control.Get<UIFormEventListener>() is { IsTappedOn: true };

    private static string? CaptionOf(SceneObject control) => control.Get<UIButtonBase>()?.CaptionText;

    private static int ShowingOf(SceneObject control) => control.InParents<Window>(inactive: true)?.Showing ?? 0;

    private static void Note(SceneObject control, Vector2 pixel) =>
        s_last = new Press(control, CaptionOf(control), ShowingOf(control), Time.real, pixel, Window.LastShowing);

    /// <param name="LastShowing">Of the window that had opened last.</param>
    private sealed record Press(SceneObject? Control, string? Caption, int Showing, double Time, Vector2 Pixel, int LastShowing);
}
