/*
 * Plays back, on the drawing thread, the calls that the game's side noted on a CommandTape. Work
 * passes each handed-over tape to Play, which runs PlayNext until the end and then clears the tape
 * for new notes. Commands name things by the game's handles, and m_cardHandles turns those into
 * the card's. CreateNow writes to that table too, but only while this thread waits for its next
 * tape.
 */
namespace Engine;

// The drawing thread's side: from the tape to the card.
internal sealed partial class ThreadedGpu
{
    private readonly int[] m_cardTextures = new int[DrawItem.MAX_TEXTURES];

    /// <summary>The card's handle for each of ours, which are given out before the card has made the thing.</summary>
    private int[] m_cardHandles = [IGpu.WINDOW];

    private void Remember(int handle, int cardHandle)
    {
        // Handles count up from 1, so doubling makes room: handle 4 in a table of 4 grows it to 8.
        if (handle >= m_cardHandles.Length)
            Array.Resize(ref m_cardHandles, handle * 2);
        m_cardHandles[handle] = cardHandle;
    }

    private void Play(CommandTape tape)
    {
        while (!tape.atEnd)
        {
            // A failure costs one command, not the rest of the frame.
            try
            {
                PlayNext(tape);
            }
            catch (Exception error)
            {
                Log.Write(error);
            }
        }
        tape.Clear();
    }

    /// <summary>Reads a command whole before the card gets it, so that one which fails leaves the tape at the next.</summary>
    private void PlayNext(CommandTape tape)
    {
        switch (tape.Read<Command>())
        {
            case Command.Create:
                var creation = tape.Read<Creation>();
                Remember(creation.handle, m_card.Create(creation.kind, creation.desc, tape.ReadAll<byte>()));
                break;
            case Command.Update:
                var (handle, offset) = tape.Read<(int, int)>();
                var data = tape.ReadAll<byte>();
                m_card.Update(m_cardHandles[handle], offset, data);
                break;
            case Command.Free:
                // The entry stays until a Create reuses the handle, which comes later than this
                // Free in the order of play.
                m_card.Free(m_cardHandles[tape.Read<int>()]);
                break;
            case Command.Begin:
                var (target, viewport, clear, color) = tape.Read<(int, Rect, ClearMode, Color)>();
                m_card.Begin(m_cardHandles[target], viewport, clear, color);
                break;
            case Command.Draw:
                // Arguments are evaluated from left to right, so these reads must keep the order
                // in which Draw wrote them.
                PlayDraw(tape.Read<Drawing>(), tape.ReadAll<float>(), tape.ReadAll<int>());
                break;
            case Command.Copy:
                var (from, width, height, to) = tape.Read<(int, int, int, int)>();
                m_card.Copy(m_cardHandles[from], width, height, m_cardHandles[to]);
                break;
        }
    }

    private void PlayDraw(in Drawing drawing, ReadOnlySpan<float> values, ReadOnlySpan<int> textures)
    {
        // More than MAX_TEXTURES throws here, with the command already read, so only this draw is
        // lost. The array is filled anew for each draw.
        for (var slot = 0; slot < textures.Length; slot++)
            m_cardTextures[slot] = m_cardHandles[textures[slot]];
        m_card.Draw(new DrawItem
        {
            program = m_cardHandles[drawing.program],
            vertices = m_cardHandles[drawing.vertices],
            indices = m_cardHandles[drawing.indices],
            firstIndex = drawing.firstIndex,
            indexCount = drawing.indexCount,
            state = drawing.state,
            values = values,
            textures = m_cardTextures.AsSpan(0, textures.Length),
        });
    }

    private readonly record struct Creation(int handle, GpuKind kind, int width, int height, bool pointFilter, bool repeat, bool mipmaps)
    {
        public GpuDesc desc => new() { width = width, height = height, pointFilter = pointFilter, repeat = repeat, mipmaps = mipmaps };
    }

    private readonly record struct Drawing(int program, int vertices, int indices, int firstIndex, int indexCount, RenderState state);
}
