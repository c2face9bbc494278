namespace Engine;

/// <summary>Tells what the game hears of a real mouse.</summary>
internal static class PointerLog
{
    /// <summary><c>pointer COUNT</c> prints that many presses, releases and turns of the wheel, with pixels from the top left.</summary>
    [DevCommand("pointer")]
    private static IEnumerator Print(string[] arguments)
    {
        yield return "listening";
        for (int left = arguments is [var count] ? int.Parse(count) : 1; left > 0;)
        {
            yield return null;
            foreach (string change in Changes())
            {
                left--;
                yield return change;
            }
        }
    }

    private static IEnumerable<string> Changes()
    {
        for (Key button = Key.Mouse0; button <= Key.Mouse2; button++)
        {
            if (Input.Down(button) || Input.Up(button))
                yield return $"{button} {(Input.Held(button) ? "down" : "up")} {Input.pointer.x} {Screen.height - Input.pointer.y}";
        }
        if (Input.wheel != 0)
            yield return $"wheel {Input.wheel}";
    }
}
