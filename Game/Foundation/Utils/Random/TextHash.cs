namespace Game.Foundation;

/// <summary>A hash of texts that is the same in every run, which that of <see cref="string"/> is not.</summary>
public static class TextHash
{
    public static uint Fnv1a(string text)
    {
        uint hash = 2166136261;
        foreach (char letter in text)
            hash = (hash ^ letter) * 16777619;
        return hash;
    }
}
