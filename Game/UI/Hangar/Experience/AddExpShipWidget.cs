/*
 * Marks a ship card as chosen but leaves the choice to the window above it: a click calls
 * AddExpWindow.SetSelected, which sets IsSelected on the cards and so moves the check mark.
 */
namespace Game.UI;

/// <summary>A ship that can be chosen to learn from the logbooks.</summary>
public sealed class AddExpShipWidget : DebriefingShipWidget
{
    [Serialize] private SceneObject m_checkMark = null!;

    public AddExpWindow? AddExpWindow => field ??= InParents<AddExpWindow>(inactive: true);

    public bool IsSelected
    {
        get;
        set
        {
            field = value;
            m_checkMark.SetActive(value);
        }
    }

    protected override void OnClick()
    {
        if (!IsSelected)
            SoundManager.Instance.PlaySoundOneShot(SoundType.MtGame_ShipAddExp_Select);
        AddExpWindow?.SetSelected(this);
    }
}
