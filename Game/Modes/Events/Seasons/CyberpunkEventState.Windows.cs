namespace Game.Modes;

public sealed partial class CyberpunkEventState
{
    /// <summary>Begins a catch on the star map: shows the next character, if there is one to show.</summary>
    public void ShowNextPart()
    {
        PersonalCyberpunkCode = CodeGenerator.GetRandomCode();
        if (!HasPartToShow || IsCodeRedeemed)
            return;

        // Underscores would run into one line, in which nobody can count the places.
        string? code = TryGetCodeUnderMask(IndicesToShow![^1])?.Replace('_', '•');
        ModalWindowManager.Instance.AddModalTask<MessageWindow>(window =>
        {
            window.MessageKey = "Campaign_CyberpunkEvent_OnBugCatchUp";
            window.SetParams(code);
        });
    }
}
