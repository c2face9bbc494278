/*
 * Writes one of three sprite names to the target on enabling, on press and release, and when
 * isActive changes. While inactive, presses leave the picture alone.
 */
namespace Game.UI;

/// <summary>Swaps a sprite between its normal, pressed and inactive pictures.</summary>
public sealed class UIScaledImageButton : Component
{
    [Serialize] private Sprite? _target;
    [Serialize] private string _normalSprite = "", _activeSprite = "", _inactiveSprite = "";
    [Serialize] private bool _isActive = true;

    public Sprite? target { get => _target; set => _target = value; }
    public string normalSprite { get => _normalSprite; set => _normalSprite = value; }
    public string activeSprite { get => _activeSprite; set => _activeSprite = value; }

    public string inactiveSprite
    {
        get => _inactiveSprite;
        set
        {
            _inactiveSprite = value;
            // The inactive name shows at once if it is in use; new normal and active names wait
            // until the next event that reads them.
            if (!_isActive)
                _target?.spriteName = value;
        }
    }

    public bool isActive
    {
        get => _isActive;
        set
        {
            if (value != _isActive)
                _target?.spriteName = value ? _normalSprite : _inactiveSprite;
            _isActive = value;
        }
    }

    protected override void OnWake()
    {
        // An assigned target wins over the search among the children.
        if ((_target ??= InChildren<Sprite>()) is not null)
            return;

        KzLog.Error("Can't find a target sprite, disabling...");
        enabled = false;
    }

    /// <summary>
    /// Counts as a release, so a pressed picture left from before gives way to the normal one.
    /// </summary>
    protected override void OnEnable() => OnPress(false);

    private void OnPress(bool pressed)
    {
        if (_isActive)
            _target?.spriteName = pressed ? _activeSprite : _normalSprite;
    }
}
