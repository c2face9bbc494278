/*
 * Keeps a text with a caret and an anchor, and applies typing, pasting and editing keys to them
 * for TextInput. The text changes only in Insert, which removes the selection and then adds
 * characters one by one, so deleting means inserting nothing over a selection. MoveTo and
 * SelectAll keep both ends within the text, on which the slicing elsewhere relies.
 */
using System.Globalization;

namespace Engine;

/// <summary>A text being edited: its caret, its selection, and what keys do to them.</summary>
internal sealed class TextEditor
{
    public string text { get; private set; } = "";
    public int caret { get; private set; }

    /// <summary>The other end of the selection; the caret itself when nothing is selected.</summary>
    public int anchor { get; private set; }
    public int selectionStart => Math.Min(caret, anchor);
    public int selectionEnd => Math.Max(caret, anchor);

    /// <summary>0: none.</summary>
    public int limit { get; set; }

    /// <summary>Off: line breaks are refused when typed, and become blanks when pasted.</summary>
    public bool multiLine { get; set; }
    public Func<string, int, char, char>? validate { get; set; }

    /// <summary>
    /// Goes through Insert, so limit and validate apply to values set by code as well.
    /// </summary>
    public void Set(string value)
    {
        SelectAll();
        Insert(value, lineFeeds: true);
    }

    public void SelectAll()
    {
        anchor = 0;
        caret = text.Length;
    }

    /// <summary>
    /// Clamping lets callers overshoot: TextInput may pass an index one before the start or past
    /// the end.
    /// </summary>
    public void MoveTo(int index, bool select)
    {
        caret = Math.Clamp(index, 0, text.Length);
        anchor = select ? anchor : caret;
    }

    /// <summary>Replaces the selection by as much of the text as is allowed.</summary>
    public void Insert(string typed, bool lineFeeds = false)
    {
        text = text.Remove(selectionStart, selectionEnd - selectionStart);
        // Has to follow the removal at once, as the caret or anchor may now lie beyond the
        // shortened text.
        MoveTo(selectionStart, select: false);
        // With limit 5 and 4 characters present, a letter still fits, but a high surrogate counts
        // as 4 + 1 and ends the loop.
        foreach (char wanted in typed)
        {
            // Half a surrogate pair is worse than none.
            if (limit > 0 && text.Length + (char.IsHighSurrogate(wanted) ? 1 : 0) >= limit)
                break;
            // A 0 skips this one character and the loop goes on. Validate sees the text with the
            // earlier characters already in it.
            char character = char.IsControl(wanted) && !(lineFeeds && wanted == '\n') ? '\0'
                : validate?.Invoke(text, caret, wanted) ?? wanted;
            if (character == 0)
                continue;
            text = text.Insert(caret, character.ToString());
            MoveTo(caret + 1, select: false);
        }
    }

    public void Press(Key key, bool shift, bool control)
    {
        switch (key)
        {
            case Key.Left:
                MoveTo(caret != anchor && !shift ? selectionStart : Before(control), shift);
                break;
            case Key.Right:
                MoveTo(caret != anchor && !shift ? selectionEnd : After(control), shift);
                break;
            case Key.Home or Key.End:
                MoveTo(key == Key.Home ? LineStart(control) : LineEnd(control), shift);
                break;
            case Key.Enter or Key.KeypadEnter when multiLine && !control:
                Insert("\n", lineFeeds: true);
                break;
            case Key.Backspace or Key.Delete:
                // With nothing selected, the character or word to delete is selected first; at the
                // edge of the text that selects nothing.
                if (caret == anchor)
                    MoveTo(key == Key.Backspace ? Before(control) : After(control), select: true);
                Insert("");
                break;
            case Key.A when control:
                SelectAll();
                break;
            case Key.C or Key.X when control && caret != anchor:
                Device.clipboard = text[selectionStart..selectionEnd];
                if (key == Key.X)
                    Insert("");
                break;
            case Key.V when control:
                // Line endings are unified first, because Insert would drop a carriage return as a
                // control character.
                Insert(Device.clipboard.ReplaceLineEndings(multiLine ? "\n" : " "), lineFeeds: true);
                break;
        }
    }

    private int LineStart(bool ofAll) => ofAll ? 0 : text.AsSpan(0, caret).LastIndexOf('\n') + 1;

    private int LineEnd(bool ofAll) => !ofAll && text.IndexOf('\n', caret) is >= 0 and var end ? end : text.Length;

    /// <summary>
    /// Words are parted by blanks only: in "one two " with the caret at 8, the last inner blank is
    /// at 3, so the result is 4. Without control, a combined character is stepped over whole.
    /// </summary>
    private int Before(bool word) => word
        ? text.AsSpan(0, caret).TrimEnd(' ').LastIndexOf(' ') + 1
        : StringInfo.ParseCombiningCharacters(text).LastOrDefault(start => start < caret);

    private int After(bool word)
    {
        if (!word)
            return caret + StringInfo.GetNextTextElementLength(text, caret);
        int blank = text.IndexOf(' ', caret);
        // Skips the blanks after the word: "one  two" from 0 gives 8 - 3 = 5.
        return blank < 0 ? text.Length : text.Length - text.AsSpan(blank).TrimStart(' ').Length;
    }
}
