namespace Engine;

/// <summary>A clip with its members looked up on one object. Tracks that find nothing are left out: one clip serves many models.</summary>
internal sealed class BoundClip
{
    private readonly IReadOnlyList<Track> m_source;

    public BoundClip(AnimationClip clip, SceneObject root)
    {
        this.clip = clip;
        m_source = clip.tracks;
        tracks = new(m_source.Count);
        for (int i = 0; i < m_source.Count; i++)
        {
            Track track = m_source[i];
            if ((track.path == "" ? root : root.transform.Find(track.path)?.obj) is not { } target)
                faults.Add($"\"{root.name}\" has no child \"{track.path}\"");
            else if (Channel.Find(target, track.member) is not { } channel)
                faults.Add($"\"{target.name}\" has no member \"{track.member}\" that a clip can set");
            else
                Bind(track, channel);
        }
    }

    public AnimationClip clip { get; }
    public List<(Track Track, Channel Channel, Track.Keys Keys)> tracks { get; }
    public List<string> faults { get; } = [];

    /// <summary>The binding of a clip out of those made so far; a new one when it is missing or the clip was reloaded.</summary>
    public static BoundClip Of(AnimationClip clip, SceneObject root, Dictionary<AnimationClip, BoundClip> known) =>
        known.TryGetValue(clip, out BoundClip? bound) && bound.m_source == clip.tracks ? bound : known[clip] = new BoundClip(clip, root);

    public void Sample(float seconds, bool posesOnly = false)
    {
        foreach ((Track track, Channel channel, Track.Keys keys) in tracks)
        {
            if (channel.owner.exists && (!posesOnly || channel.part != PosePart.None))
                track.Write(channel, keys, seconds);
        }
    }

    private void Bind(Track track, Channel channel)
    {
        try
        {
            tracks.Add((track, channel, track.KeysFor(channel)));
        }
        catch (FormatException error)
        {
            faults.Add($"{track.member}: {error.Message}");
        }
    }
}
