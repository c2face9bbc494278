namespace Engine;

/// <summary>The game's window and what the desktop offers around it.</summary>
public interface IWindow
{
    int width { get; }
    int height { get; }

    /// <summary>0 when unknown, like <see cref="dpi"/>.</summary>
    int refreshRate { get; }

    float dpi { get; }
    bool focused { get; }
    bool minimised { get; }
    bool fullScreen { get; set; }
    CursorMode cursor { get; set; }
    string clipboard { get; set; }

    /// <summary>The screen neither dims nor sleeps while the player only watches.</summary>
    bool keepsAwake { get; set; }

    /// <summary>Takes in what happened since the last call; false when the player asked to close the window.</summary>
    bool Poll(InputState into);

    void Present();

    void Resize(int width, int height);

    /// <summary>Hands an address, which the caller has checked, to the desktop.</summary>
    void OpenUrl(string url);

    void SetIcon(Picture32 picture);

    void Close();
}

public enum CursorMode { Visible, Hidden, Locked }
