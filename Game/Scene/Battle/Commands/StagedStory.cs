using System.Security.Cryptography;
using System.Text;

namespace Game.Scene;

/// <summary>Follows the next battle in the scene and tells it: waves, hits, deaths and the result, with a hash of every hit at the end.</summary>
public sealed class StagedStory : IDisposable
{
    private readonly StringBuilder m_text = new();
    private readonly IncrementalHash m_hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
    private readonly int? m_seed;
    private BattleInstance? m_battle;
    private TaskBase? m_watch;

    /// <param name="seed">Given to all random sources as the battle is built, whatever has drawn from them while it was loading.</param>
    public StagedStory(int? seed)
    {
        m_seed = seed;
        ArenaMain.InstanceCreated += Follow;
        UseActionSequenceView.Reported += OnHit;
    }

    public bool IsOver => m_watch is { State: TaskState.Completed };

    /// <summary>Abilities that threw.</summary>
    public int FailureCount => m_battle?.FailureCount ?? 0;

    public override string ToString() => $"{m_text}hash {Convert.ToHexStringLower(m_hash.GetCurrentHash(), 0, 8)}\n";

    public void Dispose()
    {
        ArenaMain.InstanceCreated -= Follow;
        UseActionSequenceView.Reported -= OnHit;
        m_watch?.Stop();
        m_battle = null;
        m_hash.Dispose();
    }

    private void Follow(BattleInstance battle)
    {
        if (m_seed is { } seed)
            SeededRandom.SeedAll(seed);

        m_watch?.Stop();
        m_battle = battle;
        m_watch = DelegateTask.Run(Watch(battle));
    }

    private IEnumerator Watch(BattleInstance battle)
    {
        foreach (var unit in battle.GetAllAgressors().Concat(battle.GetAllDefenders()).SelectMany(team => team.Units))
        {
            unit.Damaged += OnDamaged;
            unit.Killed += (killed, damage) => Note($"{killed.Cell} {killed.Name} is destroyed by {damage.In.Caster?.Name}");
        }

        for (var state = battle.State; state != BattleInstanceState.IdleEnd; state = battle.State)
        {
            while (battle.State == state)
                yield return null;

            Note(battle.State == BattleInstanceState.RoundActive ? $"wave {battle.DefenderIndex + 1} of {battle.DefenderCount} begins" : $"{battle.State}");
        }

        Note($"{battle.Result!.EndType}, {(battle.Result.Timeout ? "time ran out" : $"{battle.Result.Stars} stars")}");
    }

    private void OnHit(HitReport hit)
    {
        if (!string.IsNullOrEmpty(hit.Run.Sequence.Effect))
            Note($"{hit}");
    }

    private void OnDamaged(Unit unit, DamageOut damage)
    {
        if (m_battle != null)
            m_hash.AppendData(System.Runtime.InteropServices.MemoryMarshal.AsBytes([BattleHost.Current.GameTime, unit.Health, unit.Shield]));
    }

    private void Note(string text)
    {
        if (m_battle == null)
            return;

        string line = $"{BattleHost.Current.GameTime,7:0.00}  {text}\n";
        m_text.Append(line);
        m_hash.AppendData(Encoding.UTF8.GetBytes(line));
    }
}
