/*
 * Tells battles as timed lines of text and keeps a running SHA-256 beside them. The constructor
 * subscribes to two static events: a new battle goes to Follow, which hooks its units and starts
 * Watch, and a reported hit goes to OnHit. Lines pass through Note, which appends them to the text
 * and hashes their bytes, while damage goes straight to Digest and so shows in the hash alone.
 * Dispose ends the subscriptions, through which the events would otherwise keep this object
 * reachable.
 */
using System.Runtime.InteropServices;
using System.Security.Cryptography;
using System.Text;

namespace Game.Scene;

/// <summary>
/// Follows the battles in the scene and tells them: waves, hits, deaths and the result, with a hash that covers every hit.
/// </summary>
public sealed class StagedStory : IDisposable
{
    private readonly StringBuilder m_text = new();
    private readonly IncrementalHash m_hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
    private readonly List<BattleInstance> m_battles = [];
    private TaskBase? m_watch;
    private bool m_isDisposed;

    public StagedStory()
    {
        ArenaMain.InstanceCreated += Follow;
        UseActionSequenceView.Reported += OnHit;
    }

    /// <summary>
    /// Speaks for the newest battle only, because Follow replaces the watch; false before the first
    /// battle.
    /// </summary>
    public bool IsOver => m_watch is { State: TaskState.Completed };

    /// <summary>Abilities that threw.</summary>
    public int FailureCount => m_battles.Sum(battle => battle.FailureCount);

    /// <summary>
    /// Reading leaves the running hash as it is, so it can be asked in mid-battle, but only before
    /// Dispose. The first 8 of 32 bytes give 16 hex digits.
    /// </summary>
    public string Hash => $"hash {Convert.ToHexStringLower(m_hash.GetCurrentHash(), 0, 8)}";

    public override string ToString() => $"{m_text}{Hash}\n";

    public void Dispose()
    {
        ArenaMain.InstanceCreated -= Follow;
        UseActionSequenceView.Reported -= OnHit;
        m_watch?.Stop();
        m_hash.Dispose();
        m_isDisposed = true;
    }

    private void Follow(BattleInstance battle)
    {
        // Seeded only now, because how much is drawn while the battle loads differs from run to run.
        if (Switches.Has("seed"))
        {
            SeededRandom.SeedAll(Switches.Number("seed", 0));
            Rng.state = (ulong)Switches.Number("seed", 0);
        }

        foreach (Unit unit in battle.GetAllAgressors().Concat(battle.GetAllDefenders()).SelectMany(team => team.Units))
        {
            // Raw values are hashed, so a difference too small for the two decimals of the printed
            // time still counts.
            unit.Damaged += (hit, _) => Digest(MemoryMarshal.AsBytes([BattleHost.Current.GameTime, hit.Health, hit.Shield]));
            unit.Killed += (killed, damage) => Note($"{killed.Cell} {killed.Name} is destroyed by {damage.In.Caster?.Name}");
        }

        m_battles.Add(battle);
        m_watch?.Stop();
        m_watch = DelegateTask.Run(Watch(battle));
    }

    private IEnumerator Watch(BattleInstance battle)
    {
        // The state found at the start is not told. IdleEnd is told like any other state, then
        // ends the loop, and the result follows.
        for (BattleInstanceState state = battle.State; state != BattleInstanceState.IdleEnd; state = battle.State)
        {
            while (battle.State == state)
                yield return null;

            bool isNewWave = battle.State == BattleInstanceState.RoundActive;
            Note(isNewWave ? $"wave {battle.DefenderIndex + 1} of {battle.DefenderCount} begins" : $"{battle.State}");
        }

        Note($"{battle.Result!.EndType}, {(battle.Result.Timeout ? "time ran out" : $"{battle.Result.Stars} stars")}");
    }

    private void OnHit(HitReport hit)
    {
        if (!string.IsNullOrEmpty(hit.Run.Sequence.Effect))
            Note($"{hit}");
    }

    private void Note(string text)
    {
        string line = $"{BattleHost.Current.GameTime,7:0.00}  {text}\n";
        m_text.Append(line);
        Digest(Encoding.UTF8.GetBytes(line));
    }

    private void Digest(ReadOnlySpan<byte> bytes)
    {
        // Dispose leaves the units' handlers in place, so a late hit can still get here, and
        // appending to a disposed hash would throw.
        if (!m_isDisposed)
            m_hash.AppendData(bytes);
    }
}
