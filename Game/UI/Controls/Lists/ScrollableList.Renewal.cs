namespace Game.UI;

// Records that change while the player looks at them: a mail comes, somebody joins the clan.
public partial class ScrollableList<DType, NType>
{
    /// <summary>Within this time a player presses what he has pointed at.</summary>
    private const double AIMING_SECONDS = 0.5;

    private Func<IEnumerable<DType>>? m_awaited;

    /// <summary>The player holds a row, or is about to press one. If it moved away now, his tap would meet another.</summary>
    public bool IsInUse => UiCamera.touch is { } touch && (touch.isPressed || Time.real - touch.usedAt < AIMING_SECONDS)
        && (touch.isPressed ? touch.pressed : touch.current).Alive()?.transform.IsChildOf(_scrollView.transform) == true;

    private bool IsAtStart => !_scrollView.canMoveY || MathF.Abs(_scrollView.amount.y - StartAmount) < 0.001f;
    private int StartAmount => _inverted ? 1 : 0;

    /// <summary>
    /// Brings the records up to date under the player's eyes: what he had scrolled to stays in view, and no row moves while he uses the
    /// list.
    /// </summary>
    /// <param name="read">Tells all records as they are now. It may be asked again later.</param>
    public void Renew(Func<IEnumerable<DType>> read)
    {
        List<DType> records = [.. read()];
        m_awaited = HasData && IsInUse && !dataList.hasOrderOf(records) ? read : null;
        if (m_awaited is not null)
            return;

        bool wasAtStart = IsAtStart;
        dataList.renew(records);
        UpdateList(checkRemoved: true);
        foreach (NType row in currentActiveNodes)
            row.linkData(row.linkToData);
        if (wasAtStart && HasData)
            _scrollView.SetVertical(StartAmount);
    }
}
