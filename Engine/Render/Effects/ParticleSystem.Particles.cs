/*
 * Keeps the living particles of a system in one array, moves them, adds new ones and turns them
 * into quads. Run cuts the passed time into short steps; in each, Move ages particles and drops
 * the dead, then BearDue has Bear append those now due. Only the first count entries of
 * m_particles mean anything, so bounds, Fill and Move look no further. Positions, velocities and
 * sizes are in the object's own frame, or in the world's if worldSpace was set at birth; Fill and
 * bounds convert accordingly.
 */
using System.Buffers;

namespace Engine;

// Birth, motion and quads of the single particles.
public sealed partial class ParticleSystem
{
    private const int MAX_PARTICLES = 10_000;
    private const float LONGEST_STEP = 0.1f;

    // Apart from the game's random source: one spark more must not change a battle.
    private static readonly Random s_random = new(1);

    /// <summary>
    /// Rented from the shared pool once anything is reserved, so it may be longer than asked and
    /// hold stale entries from count onwards.
    /// </summary>
    private Particle[] m_particles = [];
    /// <summary>
    /// Births due but not yet made; the fraction left after a step carries over, so low rates still
    /// add up to whole particles.
    /// </summary>
    private float m_owed;
    private Vector3 m_lastOrigin;

    /// <summary>Living particles, with those that wait to appear.</summary>
    public int count { get; private set; }

    public override Bounds bounds
    {
        get
        {
            Matrix toWorld = worldSpace ? Matrix.identity : Frame();
            var all = new Bounds(count > 0 ? toWorld.MultiplyPoint(m_particles[0].position) : transform.position, Vector3.zero);
            foreach (ref Particle particle in m_particles.AsSpan(0, count))
                all.Encapsulate(
                    new Bounds(toWorld.MultiplyPoint(particle.position), Vector3.one * (particle.size * (worldSpace ? 1 : Scale()))));
            return all;
        }
    }

    private protected override bool hasQuads => count > 0;

    /// <summary>
    /// An estimate for reserving room when play starts; Bear still grows the array if it falls
    /// short. With rate 20, life 1, no delay or duration and a single burst of 5, it is 20 * 1.1 +
    /// 5 = 27.
    /// </summary>
    private int mostAtOnce
    {
        get
        {
            float seconds = MathF.Min(life.max + delay.max, duration > 0 ? duration : float.MaxValue) + LONGEST_STEP;
            return (int)Mathf.Clamp(rate * seconds + burst * (every > 0 ? 1 + seconds / every : 1), 0, MAX_PARTICLES);
        }
    }

    /// <summary>Gives birth to some now, whether it plays or not.</summary>
    public void Emit(int particles)
    {
        for (int i = 0; i < particles; i++)
            Bear(0, Vector3.zero);
        // Without this, AdvanceAll would not move particles emitted by a system that isn't
        // running.
        Enlist();
    }

    internal override void Fill(QuadBuffer into, in Viewpoint viewpoint)
    {
        Matrix toWorld = worldSpace ? Matrix.identity : Frame();
        float scale = worldSpace ? 1 : Scale();
        Quaternion plane = flat ? transform.rotation * Quaternion.Euler(startRotation.x, startRotation.y, 0) : default;
        (Vector3 right, Vector3 up) = flat ? (plane * Vector3.right, plane * Vector3.forward) : (viewpoint.right, viewpoint.up);
        foreach (ref Particle particle in m_particles.AsSpan(0, count))
        {
            // A negative age means that the delay is not over yet.
            if (particle.age < 0)
                continue;

            // An endless particle has infinite life, so its share stays 0 and it keeps its first
            // look.
            float share = particle.age / particle.life;
            float half = particle.size * scale * grow.At(share) / 2;
            Vector3 centre = toWorld.MultiplyPoint(particle.position);
            Vector3 along, across;
            if (stretch > 0)
            {
                Vector3 way = toWorld.MultiplyVector(particle.velocity) * (stretch / 2);
                along = way + way.normalized * (half * aspect);
                across = viewpoint.Across(centre, way) * half;
                // Way is half the distance covered, so moving the centre back by it leaves the
                // head at the particle and lets the tail trail. At speed 4 and stretch 0.5, way is
                // 1 long and the tail reaches 2 further back.
                centre -= way;
            }
            else
            {
                (float sin, float cos) = MathF.SinCos(particle.turn);
                along = (right * cos + up * sin) * (half * aspect);
                across = (up * cos - right * sin) * half;
            }
            Corners(into.Add(1), Look(share), centre, along, across, Picture(animate ? share : particle.picture));
        }
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        // Must come before Rehouse, which copies count entries into the new, here empty, array.
        count = 0;
        Rehouse([]);
    }

    private static void Corners(Span<Vertex> corners, in Vertex look, Vector3 centre, Vector3 along, Vector3 across, Rect uv)
    {
        corners[0] = look with { position = centre - along - across, uv = uv.min };
        corners[1] = look with { position = centre - along + across, uv = new Vector2(uv.xMin, uv.yMax) };
        corners[2] = look with { position = centre + along + across, uv = uv.max };
        corners[3] = look with { position = centre + along - across, uv = new Vector2(uv.xMax, uv.yMin) };
    }

    private static float Pick(Between range) => range.At(s_random.NextSingle());

    /// <summary>Evenly spread over the directions within some degrees of +z.</summary>
    private static Vector3 Direction(float degrees)
    {
        // Equal slices of z cover equal areas of a sphere, so an even z gives even directions; 180
        // degrees spans -1 to 1, the whole sphere.
        float z = Pick(new Between(MathF.Cos(degrees * Mathf.DEG_TO_RAD), 1));
        (float sin, float cos) = MathF.SinCos(Pick(new Between(0, MathF.Tau)));
        float off = MathF.Sqrt(MathF.Max(0, 1 - z * z));
        return new Vector3(cos * off, sin * off, z);
    }

    /// <summary>Pictures count from the top left.</summary>
    private Rect Picture(float share)
    {
        int columns = (int)frames.x, all = columns * (int)frames.y;
        if (all <= 1)
            return new Rect(0, 0, 1, 1);

        (int row, int column) = Math.DivRem(Math.Min((int)(share * all), all - 1), columns);
        // Texture v runs upwards, hence the flipped row. With frames 4 by 2, a share of 0.6 gives
        // picture 4: row 1, column 0, the lower left.
        return new Rect(column / frames.x, 1 - (row + 1) / frames.y, 1 / frames.x, 1 / frames.y);
    }

    private Matrix Frame() => hierarchyScale ? transform.toWorld : Matrix.TRS(transform.position, transform.rotation, Vector3.one);

    private float Scale() => hierarchyScale ? MathF.Abs(transform.worldScale.x) : 1;

    private void Run(float seconds)
    {
        if (seconds <= 0)
            return;

        bool bears = m_state is State.Playing or State.Paused;
        // A time of 0 marks a fresh start: the origin is taken anew so that no births are strewn
        // from an old place, and the prewarm is run through in the same call.
        if (bears && time == 0)
        {
            m_lastOrigin = transform.position;
            seconds += prewarm;
        }
        int steps = (int)MathF.Ceiling(seconds / LONGEST_STEP);
        for (int i = 0; i < steps; i++)
        {
            // Moving comes before births, because newborns already get the part of this step that
            // they have lived.
            Move(seconds / steps);
            if (bears)
                BearDue(seconds / steps);
        }
        if (isPlaying && count == 0 && !moreToCome)
            m_state = State.Stopped;
    }

    private void Move(float seconds)
    {
        // Exponential, so that the slowing does not depend on how the time is cut into steps.
        float slowing = MathF.Exp(-drag * seconds);
        int kept = 0;
        foreach (ref Particle particle in m_particles.AsSpan(0, count))
        {
            particle.age += seconds;
            if (particle.age >= particle.life)
                continue;

            if (particle.age > 0)
            {
                particle.position += particle.velocity * seconds;
                particle.velocity = particle.velocity * slowing + force * seconds;
                particle.turn += particle.spin * seconds;
            }
            m_particles[kept++] = particle; // keeping the order keeps overlapping smoke from flickering
        }
        count = kept;
    }

    private void BearDue(float seconds)
    {
        float from = time;
        Vector3 origin = transform.position;
        Vector3 cameFrom = m_lastOrigin - origin;
        time += seconds;
        // Time and origin advance even when nothing is emitted, so births that resume later do not
        // trail back to where emission stopped.
        m_lastOrigin = origin;
        float span = duration > 0 ? MathF.Min(seconds, duration - from) : seconds;
        if (!emitting || span <= 0)
            return;

        // Bursts at the start and whenever the step passes a multiple of every: with 0.5, going
        // from 0.45 to 0.55 changes the quotient from 0 to 1.
        if (from == 0 || every > 0 && (int)(from / every) != (int)((from + span) / every))
        {
            for (int i = 0; i < burst; i++)
                Bear(0, Vector3.zero);
        }

        // Each is born at its own moment within the step, so that a fast emitter leaves a line and not clumps.
        for (m_owed += rate * span; m_owed >= 1; m_owed--)
        {
            // How long ago the debt reached this particle. At rate 30 with 3.4 owed, the births
            // lie 0.08, 0.047 and 0.013 seconds back, and 0.4 stays owed.
            float ago = MathF.Min(seconds, (m_owed - 1) / MathF.Max(rate, 1e-3f));
            Bear(ago, cameFrom * (ago / seconds));
        }
    }

    private void Bear(float ago, Vector3 worldShift)
    {
        if (count == MAX_PARTICLES)
            return;
        // The added 1 lets an empty array grow.
        if (count == m_particles.Length)
            Reserve(count * 2 + 1);

        (Vector3 position, Vector3 direction) = Source();
        var particle = new Particle
        {
            position = position,
            velocity = direction * Pick(speed),
            age = ago - Pick(delay),
            life = life.max > 0 ? Pick(life) : float.PositiveInfinity,
            size = Pick(size),
            turn = (Pick(turn) + startRotation.z) * Mathf.DEG_TO_RAD,
            spin = Pick(spin) * Mathf.DEG_TO_RAD,
            picture = s_random.NextSingle(),
        };
        // Catches up on the time lived since birth, in a straight line without drag or force; a
        // waiting particle stays put.
        particle.position += particle.velocity * MathF.Max(0, particle.age);
        // Converted once here, so later movement of the object leaves the particle alone;
        // otherwise Fill converts it anew for each camera.
        if (worldSpace)
        {
            Matrix toWorld = Frame();
            particle.position = toWorld.MultiplyPoint(particle.position) + worldShift;
            particle.velocity = toWorld.MultiplyVector(particle.velocity);
            particle.size *= Scale();
        }
        m_particles[count++] = particle;
    }

    private (Vector3 Position, Vector3 Direction) Source()
    {
        Vector3 direction = Direction(shape == EmitterShape.Cone ? angle : 180);
        Vector3 round = new Vector3(direction.x, direction.y, 0).normalized;
        var half = new Between(-0.5f, 0.5f);
        return shape switch
        {
            EmitterShape.Cone => (round * Pick(radius), direction),
            EmitterShape.Sphere => (direction * Pick(radius), direction),
            EmitterShape.Ring => (new Vector3(round.x, 0, round.y) * Pick(radius), new Vector3(round.x, 0, round.y)),
            EmitterShape.Box => (Vector3.Scale(box, new Vector3(Pick(half), Pick(half), Pick(half))), Vector3.forward),
            _ => (Vector3.zero, direction),
        };
    }

    private void Reserve(int particles)
    {
        if (particles > m_particles.Length)
            Rehouse(ArrayPool<Particle>.Shared.Rent(particles));
    }

    private void Rehouse(Particle[] room)
    {
        Array.Copy(m_particles, room, count);
        // The initial empty array was not rented, so it must not go back to the pool.
        if (m_particles.Length > 0)
            ArrayPool<Particle>.Shared.Return(m_particles);
        m_particles = room;
    }

    /// <summary>
    /// Turn is in radians and spin in radians per second; picture is a share from 0 to 1 that
    /// Picture maps to a frame.
    /// </summary>
    private struct Particle
    {
        public Vector3 position, velocity;
        public float age, life, size, turn, spin, picture;
    }
}
