/*
 * Asks for a rating with three buttons, each of which reports its own word through Answer and
 * closes the window. Opening it is reported as well, and only the rate button goes on to the store
 * page.
 */
namespace Game.UI;

/// <summary>Asks the player to rate the game.</summary>
public sealed class RateAppWindow : Window
{
    [Serialize] private UIButton2 m_rateButton = null!, m_laterButton = null!, m_neverButton = null!;
    [Serialize] private UITexture m_texture = null!;
    [Serialize] private string m_textureName = "";

    protected override void OnInit()
    {
        m_laterButton.OnAction = () => Answer("later");
        m_neverButton.OnAction = () => Answer("never");
        m_rateButton.OnAction = () =>
        {
            // Reports and closes first, then leaves for the store page.
            Answer("rate");
            UIHelper.OpenAppStorePageForRating();
        };
        // The back key counts as "later", never as a refusal.
        BindInputEvent(InputEvent.ButtonBack, m_laterButton);
    }

    protected override void OnShow()
    {
        EventManager.SendRateAppClick("open");
        m_texture.unloadOnDisable = true;
        m_texture.textureName = m_textureName;
    }

    private void Answer(string action)
    {
        EventManager.SendRateAppClick(action);
        Close();
    }
}
