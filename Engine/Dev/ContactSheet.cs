namespace Engine;

/// <summary>Captioned cuts of the screen at half their size, in rows on the pages NAME-1.png, NAME-2.png and so on.</summary>
/// <param name="cutWidth">In pixels of the screen, like <paramref name="cutHeight"/>.</param>
public sealed class ContactSheet(string name, int cutWidth, int cutHeight)
{
    private const int PAGE_WIDTH = 1260, PAGE_HEIGHT = 960, SHRINK = 2, FONT_SIZE = 26, SEAM = 1;

    private readonly List<Picture32> m_cells = [];
    private string m_caption = "";
    private int m_left, m_top;

    /// <summary>Begins the next cell, round a point of the screen, as far as the screen reaches.</summary>
    public void Next(string caption, Vector2 centre)
    {
        m_cells.Add(new Picture32(cutWidth / SHRINK, cutHeight / SHRINK));
        m_caption = caption;
        m_left = Math.Clamp((int)centre.x - cutWidth / 2, 0, Screen.width - cutWidth);
        m_top = Math.Clamp(Screen.height - (int)centre.y - cutHeight / 2, 0, Screen.height - cutHeight);
    }

    /// <summary>
    /// Adds this frame to the cell. Of several the brighter pixel stays, so one cell can show a shot in flight and its hit.
    /// </summary>
    public void Expose()
    {
        Dev.Text(new Rect(m_left + 8, m_top + 4, cutWidth * 2, FONT_SIZE * 2), m_caption, FONT_SIZE);
        Picture32 screen = Screen.Read(), cell = m_cells[^1];
        for (int y = 0; y < cell.height - SEAM; y++)
        {
            for (int x = 0; x < cell.width - SEAM; x++)
            {
                Color seen = Mean(screen, m_left + x * SHRINK, m_top + y * SHRINK), before = cell[x, y];
                cell[x, y] = seen.r + seen.g + seen.b >= before.r + before.g + before.b ? seen : before;
            }
        }
    }

    public void Save()
    {
        int width = cutWidth / SHRINK, height = cutHeight / SHRINK, columns = PAGE_WIDTH / width;
        foreach ((int number, Picture32[] cells) in m_cells.Chunk(columns * (PAGE_HEIGHT / height)).Index())
        {
            var page = new Picture32(columns * width, (cells.Length + columns - 1) / columns * height);
            foreach ((int place, Picture32 cell) in cells.Index())
            {
                for (int y = 0; y < height; y++)
                    cell.pixels.Slice(y * width, width)
                        .CopyTo(page.pixels[((place / columns * height + y) * page.width + place % columns * width)..]);
            }
            foreach (ref Color32 pixel in page.pixels)
                pixel.a = byte.MaxValue;
            DevSession.SavePicture($"{name}-{number + 1}.png", page);
        }
    }

    private static Color Mean(Picture32 picture, int left, int top)
    {
        Color sum = Color.clear;
        for (int i = 0; i < SHRINK * SHRINK; i++)
            sum += (Color)picture[left + i % SHRINK, top + i / SHRINK];
        return sum * (1f / (SHRINK * SHRINK));
    }
}
