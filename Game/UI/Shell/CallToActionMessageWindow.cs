// Shell: the window, and its turn in the modal queue; the message is only logged so far.
namespace Game.UI;

/// <summary>A message with one button that leads somewhere.</summary>
public sealed class CallToActionMessageWindow
{
    public static void Queue(string text, string buttonText, Action onClick) => KzLog.Info($"{text} [{buttonText}]");
}
