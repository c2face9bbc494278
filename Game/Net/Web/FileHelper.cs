namespace Game.Net;

public static class FileHelper
{
    /// <summary>
    /// For a build whose files live in a browser's store, which keeps them only when told to. Whoever has saved a download calls it;
    /// on a desktop the file is there already.
    /// </summary>
    public static void Flush()
    {
    }
}
