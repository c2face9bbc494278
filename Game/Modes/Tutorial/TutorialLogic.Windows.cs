/*
 * Holds secondary lessons back while pop-ups are pending, and re-enables the forms when lessons
 * are skipped.
 */
namespace Game.Modes;

public sealed partial class TutorialLogic
{
    private static bool IsPopUpWaiting => ModalWindowManager.Instance.AnyTask();

    public static void EnableAllButtons()
    {
        // Without a form manager the loop has nothing to visit.
        foreach (Tag_UIForm tag in UICore.UIFormManager is null ? [] : Enum.GetValues<Tag_UIForm>())
            UICore.UIFormManager!.SetEnabled(tag, true, colliderOnly: false);
    }
}
