using System.Text;

namespace Game.UI;

/// <summary>Explains an item beside its card, within the window that it belongs to. Each kind of item has a panel of its own.</summary>
public sealed class UGUIItemTooltip : Form
{
    private static readonly StringBuilder s_converted = new(), s_tag = new();

    /// <summary>As large as the tooltip.</summary>
    [Serialize] private Widget _background = null!;
    [Serialize] private CanvasButton _closeButton = null!;
    [Serialize] private UGUIItemTooltipBlueprintSettings _blueprintState = null!;
    [Serialize] private UGUIItemTooltipCurrencySettings _currencyState = null!;
    [Serialize] private UGUIItemTooltipEquipmentSettings _equipmentState = null!;
    [Serialize] private UGUIItemTooltipShipSettings _shipState = null!;

    /// <summary>Turns the markup of the design texts into that of a <see cref="CanvasText"/>.</summary>
    public static string ConvertPlexiText(string text)
    {
        s_converted.Clear();
        s_tag.Clear();
        bool isInTag = false;
        foreach (char letter in text.Replace("\\n", "\n"))
        {
            if (letter == '[')
            {
                isInTag = true;
                s_tag.Clear();
            }
            else if (letter == ']')
            {
                s_converted.Append(s_tag.ToString().Trim().ToLowerInvariant() switch
                {
                    "b" => "<b>",
                    "/b" => "</b>",
                    "-" => "</color>",
                    var color => $"<color=#{color}>",
                });
                isInTag = false;
            }
            else
            {
                (isInTag ? s_tag : s_converted).Append(letter);
            }
        }

        return s_converted.ToString();
    }

    public static string GetColoredText(string text, Color color) => $"<color=#{PlexiText.EncodeColor(color)}>{text}</color>";

    /// <summary>Where a box stands beside a card: to its right with their tops aligned, unless it would leave the area.</summary>
    /// <param name="card">The middle of the card, from the middle of the area, upwards.</param>
    public static Vector2 PlaceBeside(Vector2 card, Vector2 cardSize, Vector2 box, Vector2 area)
    {
        float x = card.x + (cardSize.x + box.x) / 2;
        if (x + box.x / 2 > area.x / 2)
            x -= cardSize.x + box.x;
        x = MathF.Max(x, (box.x - area.x) / 2);

        float y = card.y + (cardSize.y - box.y) / 2;
        if (y - box.y / 2 < -area.y / 2)
            y = card.y + (box.y - cardSize.y) / 2;
        return new Vector2(x, MathF.Min(y, (area.y - box.y) / 2));
    }

    public void SetState(bool visible) => obj.SetActive(visible);

    /// <summary>Fills it, but doesn't show it.</summary>
    /// <param name="rectTransform">The card to stand beside, if <paramref name="reposition"/> says so.</param>
    public void SetData(IItemPack rewardData, Widget? rectTransform, bool hideCount, bool reposition)
    {
        ItemData? item = ItemHelper.GetCurrentItemData(rewardData.Id);
        _equipmentState.obj.SetActive(item is EquipmentData);
        _shipState.obj.SetActive(item is HeroTicketData);
        _blueprintState.obj.SetActive(item is { IsBlueprint: true });
        _currencyState.obj.SetActive(item is not (EquipmentData or HeroTicketData or { IsBlueprint: true }));
        if (item is EquipmentData equipment)
            _equipmentState.SetData(equipment, rewardData.Count, hideCount);
        else if (item is HeroTicketData ticket)
            _shipState.SetData(ticket, rewardData.Count, hideCount);
        else if (item is { IsBlueprint: true })
            _blueprintState.SetData(this, item, rewardData.Count, hideCount);
        else if (item is not null)
            _currencyState.SetData(item, rewardData.Count, hideCount);

        // Afterwards, since each item makes it as high as its texts need.
        if (reposition && rectTransform is not null)
            RepositionTooltip(rectTransform);
    }

    /// <inheritdoc cref="SetData(IItemPack, Widget, bool, bool)"/>
    public void SetData(CustomRewardData customRewardData, Widget? rectTransform, bool hideCount, bool reposition)
    {
        Array.ForEach([_equipmentState.obj, _shipState.obj, _blueprintState.obj], panel => panel.SetActive(false));
        _currencyState.obj.SetActive(true);
        _currencyState.SetData(customRewardData);
        if (reposition && rectTransform is not null)
            RepositionTooltip(rectTransform);
    }

    protected override void OnInit() => _closeButton.clicked += () => SetState(false);

    private void RepositionTooltip(Widget card)
    {
        // It must stay within its parent.
        Widget area = transform.parent!.Get<Widget>()!;
        Bounds bounds = Widget.BoundsOf(card.transform, area.transform, inactive: true);
        Vector2 middle = area.localRect.center;
        Vector2 place = middle + PlaceBeside((Vector2)bounds.center - middle, (Vector2)bounds.size, _background.localSize, area.localSize);
        transform.localPosition = transform.localPosition with { x = place.x, y = place.y };
    }
}
