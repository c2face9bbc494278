namespace Game.UI;

/// <summary>
/// The player's attention. Lessons run side by side, but only one of them lights or speaks at a time, and none while the player is being
/// told something else.
/// </summary>
internal static class Attention
{
    /// <summary>Longer than a lesson takes from one of its lights to the next.</summary>
    private const float PAUSE = 3;

    /// <summary>As long as one of them is on the stack, the player still has to answer it.</summary>
    public static readonly Type[] Encounters = [typeof(PirateDialogWindow), typeof(DreadnoughtDialogWindow)];

    private static StateMachine? s_lesson;
    private static double s_end;

    /// <summary>Whether it is this lesson's turn. It keeps that until it has wanted nothing for a while.</summary>
    /// <param name="place">The window in which it wants to light something. A pop-up that is open itself waits for nothing in line.</param>
    public static bool Take(StateMachine lesson, Window? place = null)
    {
        ModalWindowManager popUps = ModalWindowManager.Instance;
        if (popUps.HasAdmitted(task => task is not Words words || words.Lesson != lesson)
            && !popUps.HasAdmitted(task => task is WindowTask { HasShown: true } open && open.WindowType == place?.GetType()))
            return false;

        if (WindowStack.Instance is { } pages && Array.Exists(Encounters, pages.Contains))
            return false;

        if (TutorialLogic.Current.Asked is not TutorialType.None and var asked
            && lesson.Get<TutorialType>(TutorialView.Instance.TYPE_VARIABLE) != asked)
            return false;

        if (s_lesson is { exists: true, live: true } && s_lesson != lesson)
        {
            if (UICore.Instance.GetWindow<FocusWindow>().live)
                s_end = Time.real + PAUSE;
            if (Time.real < s_end)
                return false;
        }

        s_lesson = lesson;
        s_end = Time.real + PAUSE;
        return true;
    }

    /// <summary>What a lesson says.</summary>
    public sealed class Words(StateMachine lesson, Action<StoryWindow> onShow) : WindowTask<StoryWindow>(onShow)
    {
        public StateMachine Lesson => lesson;
    }
}
