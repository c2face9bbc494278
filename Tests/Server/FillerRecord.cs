namespace Tests;

/// <summary>A player record with nothing in it but a revision and ballast, to try the store with.</summary>
public sealed class FillerRecord
{
    // A number that the real record leaves unused.
    [Member(900)] public string Ballast { get; set; } = "";
    [Member(1000)] public int Revision { get; set; }

    /// <summary>The dearest case for wire and store: no byte of the ballast is zero, and all of it changes with each revision.</summary>
    public static byte[] Make(int revision, int kilobytes) => Rududa.Serialize(
        new FillerRecord
            { Revision = revision, Ballast = new string(revision % 2 == 0 ? '\u2605' : '\u2606', kilobytes * 1024 / sizeof(char)) });
}
