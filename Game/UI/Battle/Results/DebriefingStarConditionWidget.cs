/*
 * Shows one star's condition, with a single flag driving the star, the check mark and the opacity.
 */
namespace Game.UI;

/// <summary>What one star asks for, and whether it was done.</summary>
public sealed class DebriefingStarConditionWidget : Form
{
    private const float MISSED_ALPHA = 0.55f;

    [Serialize] private UILabel m_starDescription = null!;
    [Serialize] private SceneObject m_starActiveObject = null!;
    [Serialize] private SceneObject m_checkMarkActive = null!;

    public void SetContent(string starDescription, bool starState)
    {
        m_starDescription.text = starDescription;
        m_starActiveObject.SetActive(starState);
        m_checkMarkActive.SetActive(starState);
        // Set in both cases, so a card filled again does not keep the faded look.
        Alpha = starState ? 1 : MISSED_ALPHA;
    }
}
