namespace Game.UI;

/// <summary>An amount with the sign of its currency.</summary>
public sealed class CurrencyView : Component
{
    [Serialize] private string _prefix = "";
    [Serialize] private int _count;
    [Serialize] private Label? _countTextArea;
    [Serialize] private Sprite? _currencyIcon;

    public Label? CountTextArea => _countTextArea ??= InChildren<Label>(inactive: true);
    public Sprite? CurrencyIcon => _currencyIcon ??= InChildren<Sprite>(inactive: true);
    public LayoutElement? ImageLayoutElement => field ??= CurrencyIcon?.GetOrAdd<LayoutElement>();

    /// <param name="currencyType">None: no sign.</param>
    public void Set(int count, CurrencyType? currencyType)
    {
        Set(count);
        CurrencyIcon?.obj.SetActive(currencyType is not null);
        if (currencyType is { } type)
            Set(type);
    }

    /// <summary>One of a thing says so by itself.</summary>
    public void Set(int count)
    {
        _count = count;
        CountTextArea?.text = _count <= 1 ? "" : _prefix + Figures.Grouped(_count);
    }

    public void Set(CurrencyType currencyType) => CurrencyIcon.Show(IconsData.GetSpriteById(CurrencyStorage.GetResourceId(currencyType)));

    protected override void OnEnable()
    {
        StopRoutines();
        StartRoutine(KeepSquare());
    }

    private IEnumerator KeepSquare()
    {
        yield return null;
        if (CurrencyIcon?.Get<Widget>() is { } icon)
            ImageLayoutElement?.preferredWidth = icon.height;
    }
}

/// <summary>A button that clicks audibly.</summary>
public sealed class SoundButton : CanvasButton
{
    protected override void OnWake()
    {
        base.OnWake();
        clicked += () => SoundManager.Instance.PlaySoundOneShot(SoundType.Common_DefaultClick);
    }
}

/// <summary>Shows advertisements that bring the player something.</summary>
public static class AdsShower
{
    /// <param name="onDone">Only for who has watched to the end.</param>
    public static void Show(GameAds.Type adsType, Action onDone)
    {
        if (GameCore.Ads is { } ads && ads.IsReady(adsType))
        {
            ads.Process(adsType, result =>
            {
                if (result == AdsShowResult.Finished)
                    onDone();
            }, reward: []);
        }
    }

    /// <param name="startTime">From when on there is one, on the player's clock.</param>
    public static bool Check(GameAds.Type adsType, out DateTime startTime)
    {
        startTime = TimeManager.CurrentDateTime;
        if (GameCore.Ads is not { } ads)
            return false;

        startTime = GameAds.GetActivationAdsTime(adsType);
        return ads.IsReady(adsType);
    }
}

/// <summary>Hides a text while its box is too narrow for it.</summary>
public sealed class WideTextHider : Component
{
    [Serialize] private float _minWidth;
    [Serialize] private Color _hideColor = Color.clear;

    private Label? m_text;
    private Color m_startColor;

    protected override void OnWake()
    {
        m_text = Get<Label>();
        enabled = m_text is not null;
        m_startColor = m_text?.color ?? default;
    }

    protected override void OnFrame() => m_text?.color = m_text.width > _minWidth ? m_startColor : _hideColor;
}

/// <summary>How the cards of a tab are laid out.</summary>
[Serializable]
public sealed class GridLayoutGroupSettings
{
    /// <summary>What the grid keeps to.</summary>
    public enum ConstraintKind { Flexible = 0, FixedColumnCount = 1, FixedRowCount = 2 }

    public Vector2 CellSize { get; set; } = new(100, 100);
    public Vector2 Spacing { get; set; }
    public ConstraintKind Constraint { get; set; }
    public int ConstraintCount { get; set; } = 2;

    public void ApplyTo(Table grid)
    {
        grid.cell = CellSize;
        grid.gap = Spacing;
        grid.columns = Constraint == ConstraintKind.FixedColumnCount ? ConstraintCount : 0;
        grid.rows = Constraint == ConstraintKind.FixedRowCount ? ConstraintCount : 0;
    }
}

public static class SpriteAssetExtensions
{
    /// <summary>Shows the picture, or nothing.</summary>
    public static void Show(this Sprite? target, SpriteAsset? sprite)
    {
        target.Alive()?.enabled = sprite is not null;
        target.ShowIfAny(sprite);
    }

    /// <summary>Keeps the present picture where there is no other.</summary>
    public static void ShowIfAny(this Sprite? target, SpriteAsset? sprite)
    {
        if (target.Alive() is { } shown && sprite?.atlas is { } atlas)
        {
            shown.atlas = atlas;
            shown.spriteName = sprite.sprite;
        }
    }
}
