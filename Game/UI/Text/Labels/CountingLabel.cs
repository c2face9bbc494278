using System.Globalization;

namespace Game.UI;

/// <summary>A label whose number counts to each new value, and from 0 when it appears. Its text is the final one at once.</summary>
public sealed class CountingLabel : UILabel
{
    private const float SECONDS = 0.6f;

    private string m_counted = "";
    private string? m_passing;
    private Range m_digits;
    private long m_from, m_shown, m_goal;
    private float m_elapsed = SECONDS;

    protected override string shownText => m_passing ?? base.shownText;

    protected override void OnDisable()
    {
        m_counted = "";
        m_shown = 0;
    }

    protected override void OnLateFrame()
    {
        if (text != m_counted)
            Begin();
        if (m_elapsed >= SECONDS && m_passing is null)
            return;

        m_elapsed += Time.unscaledDelta;
        float left = 1 - Mathf.Clamp01(m_elapsed / SECONDS);
        m_shown = m_goal - (long)((m_goal - m_from) * (double)(left * left * left));
        m_passing = m_shown == m_goal ? null : text[..m_digits.Start] + Figures.Grouped(m_shown) + text[m_digits.End..];
        MarkShownTextChanged();
    }

    /// <summary>Only a text that ends in its number counts: "1.2M" would pass through nonsense.</summary>
    private void Begin()
    {
        m_counted = text;
        string number = text[text.AsSpan().TrimEnd("0123456789 ").Length..].TrimStart(' ');
        m_digits = ^number.Length..;
        bool counts = long.TryParse(number.Replace(" ", ""), CultureInfo.InvariantCulture, out m_goal);
        m_from = counts ? m_shown : m_goal;
        m_elapsed = 0;
    }
}
