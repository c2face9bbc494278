/*
 * Turns the recording of battles on and off with one button and shows the setting. The setting
 * itself lives in LocalSettings, so UpdateContent reads it from there after each press and
 * whenever its owner calls it.
 */
namespace Game.UI;

/// <summary>Whether battles are recorded. It shows where the platform can, and once the player has come far enough.</summary>
public sealed class AutoRecordSwitch : Form
{
    [Serialize] private UIButton2 m_button = null!;
    [Serialize] private SceneObject m_on = null!;
    [Serialize] private Sprite? m_icon;

    public Action? OnToggle { get; set; }

    public void UpdateContent()
    {
        bool isOn = LocalSettings.Instance.AutoRecord;
        obj.SetActive(ReplayBase.Instance.IsSupported && BriefingPage.IsOpenedBy(GameParamsStorage.Player.MissionIdForShowRecordButton));
        m_button.SetLabelTextById(isOn ? "BriefingWindow_autoRecordOn" : "BriefingWindow_autoRecordOff");
        m_on.SetActive(isOn);
        m_icon?.color = isOn ? Color.white : Color.gray;
        m_icon?.saturation = isOn ? 1 : 0;
    }

    protected override void OnInit() => m_button.OnAction = () =>
    {
        // Called before the setting flips, so a handler that reads AutoRecord still sees the old
        // value.
        OnToggle?.Invoke();
        LocalSettings.Instance.AutoRecord = !LocalSettings.Instance.AutoRecord;
        UpdateContent();
    };
}
