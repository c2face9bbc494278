using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Finds the contacts of one fixed step and tells both sides. The same steps give the same events in the same order.</summary>
internal static class ContactWorld
{
    private const string BEGIN = "OnContactBegin", END = "OnContactEnd";
    private const int USUAL_CONTACTS = 8;

    private static readonly List<Collider> s_members = [];
    private static readonly List<Body> s_bodies = [];
    private static readonly List<Contact> s_begun = [], s_ended = [];

    // The side of the contact in hand that has not heard of it yet.
    private static (Collider Listener, Collider Other)? s_untold;

    public static void Add(Collider collider)
    {
        collider.touching.EnsureCapacity(USUAL_CONTACTS);
        s_members.Add(collider);
    }

    /// <summary>Only the other sides hear that their contacts have ended.</summary>
    public static void Remove(Collider collider)
    {
        s_members.Remove(collider);
        while (collider.touching is [var other, ..])
        {
            Part(collider, other);
            if (s_untold == (other, collider))
                TellUntold();
            if (other.live)
                other.Send(END, collider);
        }
    }

    /// <summary>Before anything moves: a newcomer's first sweep starts where it was put.</summary>
    public static void BeginStep()
    {
        foreach (Collider collider in s_members)
            collider.lastCenter ??= collider.solid.center;
    }

    public static void EndStep()
    {
        MeasureBodies();
        FindChanges();
        foreach (Contact contact in s_ended)
            End(contact.A, contact.B);

        // A fast shot meets what lies on its way in that order.
        s_begun.Sort(static (a, b) => (a.Share, a.Order).CompareTo((b.Share, b.Order)));
        foreach (Contact contact in s_begun)
            Begin(contact);
        s_ended.Clear();
        s_begun.Clear();
        s_bodies.Clear();
    }

    /// <summary>Tells at once what a collider touches where it has just been put. The next step sweeps it from there.</summary>
    public static void Update(Collider moved)
    {
        Solid solid = moved.solid;
        moved.lastCenter = solid.center;

        // Whoever hears of a contact may switch colliders off.
        using var others = new Borrowed<Collider>();
        others.list.AddRange(s_members);
        foreach (Collider other in others.list)
        {
            if (!moved.live || !other.live || ReferenceEquals(moved.obj, other.obj) || !(moved.isTrigger || other.isTrigger))
                continue;

            bool touches = Sweep.Overlap(solid, other.solid);
            if (touches == Touches(moved.touching, other))
                continue;
            if (touches)
                Begin(new Contact(moved, other, 0, solid.center, 0));
            else
                End(moved, other);
        }
    }

    private static void MeasureBodies()
    {
        foreach (Collider collider in s_members)
        {
            Solid solid = collider.solid;
            Vector3 way = solid.center - (collider.lastCenter ?? solid.center);
            Bounds swept = solid.bounds;
            swept.Encapsulate(Bounds.MinMax(swept.min - way, swept.max - way));
            collider.lastCenter = solid.center;
            s_bodies.Add(new Body(collider, solid, way, swept, collider.isTrigger));
        }
    }

    private static void FindChanges()
    {
        Span<Body> bodies = CollectionsMarshal.AsSpan(s_bodies);
        for (int i = 0; i < bodies.Length; i++)
        {
            ref readonly Body a = ref bodies[i];
            List<Collider> touching = a.Collider.touching;
            for (int j = i + 1; j < bodies.Length; j++)
            {
                ref readonly Body b = ref bodies[j];
                bool near = (a.IsTrigger || b.IsTrigger) && a.Swept.Intersects(b.Swept);
                if (touching.Count > 0 && Touches(touching, b.Collider))
                {
                    if (!near || !Sweep.Overlap(a.Solid, b.Solid))
                        s_ended.Add(new Contact(a.Collider, b.Collider, 0, default, 0));
                }
                else if (near && !ReferenceEquals(a.Collider.obj, b.Collider.obj))
                {
                    // The slower one counts as standing, so the point lies on what was hit.
                    bool aMoves = a.Way.lengthSquared >= b.Way.lengthSquared;
                    Test(in aMoves ? ref a : ref b, in aMoves ? ref b : ref a);
                }
            }
        }
    }

    private static bool Touches(List<Collider> touching, Collider other)
    {
        foreach (Collider candidate in touching)
        {
            if (ReferenceEquals(candidate, other))
                return true;
        }

        return false;
    }

    private static void Test(in Body mover, in Body still)
    {
        Vector3 way = mover.Way - still.Way;
        if (Sweep.FirstTouch(mover.Solid with { center = mover.Solid.center - way }, way, still.Solid, out float share, out Vector3 point))
            s_begun.Add(new Contact(mover.Collider, still.Collider, share, point, s_begun.Count));
    }

    private static void Begin(in Contact contact)
    {
        // An earlier event of this step may have switched one of them off.
        if (!contact.A.live || !contact.B.live)
            return;
        contact.A.touching.Add(contact.B);
        contact.B.touching.Add(contact.A);
        Physics.contactPoint = contact.Point;
        s_untold = (contact.B, contact.A);
        contact.A.Send(BEGIN, contact.B);
        if (Touches(contact.B.touching, contact.A))
            TellUntold();
        s_untold = null;
    }

    private static void TellUntold()
    {
        if (s_untold is not var (listener, other))
            return;
        s_untold = null;
        listener.Send(BEGIN, other);
    }

    private static void End(Collider a, Collider b)
    {
        if (!Part(a, b))
            return;
        a.Send(END, b);
        if (b.live)
            b.Send(END, a);
    }

    private static bool Part(Collider a, Collider b) => a.touching.Remove(b) & b.touching.Remove(a);

    private readonly record struct Contact(Collider A, Collider B, float Share, Vector3 Point, int Order);

    private readonly struct Body(Collider collider, Solid solid, Vector3 way, Bounds swept, bool isTrigger)
    {
        public readonly Collider Collider = collider;
        public readonly Solid Solid = solid;
        public readonly Vector3 Way = way;
        public readonly Bounds Swept = swept;
        public readonly bool IsTrigger = isTrigger;
    }
}
