/*
 * Changes the shared input state through a posted action and then steps one frame, so each call
 * returns after the application has had a frame to react.
 */
namespace Tests;

/// <summary>Uses the mouse as the window would, a frame for each step.</summary>
internal static class Pointer
{
    public static void Press(Vector3 pixel)
    {
        // The move gets its own frame, so the button goes down with the pointer already in place.
        MoveTo(pixel.XY());
        Do(input => input.Set(Key.Mouse0, true));
    }

    public static void MoveTo(Vector2 pixel) => Do(input => input.pointer = pixel);

    public static void MoveBy(float pixels) => Do(input => input.pointer += new Vector2(pixels, 0));

    public static void Release() => Do(input => input.Set(Key.Mouse0, false));

    private static void Do(Action<InputState> action)
    {
        App.Post(() => action(Backend.input));
        App.Step(1 / 60f);
    }
}
