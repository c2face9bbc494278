namespace Game.UI;

// What a form owns is found by a traversal and holds until the next one.
public partial class Form
{
    [Serialize] private bool m_traverseOnce;

    private readonly List<Form> m_cachedChilds = [];
    private readonly List<Panel> m_cachedPanels = [];
    private readonly List<Widget> m_cachedWidgets = [];
    private readonly List<UIWindowAnimation> m_cachedAnimations = [];
    private readonly List<UIWindowParticles> m_cachedParticles = [];
    private readonly Queue<Transform> m_traverseTreeQueue = new();
    private int m_traverseCount;

    /// <summary>The nearest form above this one.</summary>
    public Form? Parent { get; private set; }

    /// <summary>Whether <see cref="OnInit"/> has run.</summary>
    public bool IsInit { get; private set; }

    /// <summary>Finds the widgets, animations and forms below this one, also inactive ones; the first call initialises them all.</summary>
    public void TraverseTree()
    {
        if (m_traverseOnce && m_traverseCount > 0)
            return;

        if (Parent is null)
            JoinFormAbove();
        if (!IsInit)
        {
            IsInit = true;
            Guard(OnInit);
        }

        m_traverseCount++;
        InitEvents();
        Collect();

        // A child's OnInit may have this form traversed again, which refills the list.
        for (int i = 0; i < m_cachedChilds.Count; i++)
            m_cachedChilds[i].TraverseTree();
    }

    /// <summary>Runs code of a subclass or an opener; what it throws is logged with the form's name and stops nothing else.</summary>
    internal void Guard(Action? hook)
    {
        try
        {
            hook?.Invoke();
        }
        catch (Exception error)
        {
            // A logged exception ends the client. That is right for a run which nobody watches, but no player should lose a session over
            // it.
            string text = $"{GetType().Name} \"{name}\" failed in {hook!.Method.Name}";
            if (App.automated)
                Log.Write(new InvalidOperationException(text, error));
            else
                KzLog.Error($"{text}: {error}");
        }
    }

    protected void EnsureTraversed()
    {
        if (!IsInit)
            TraverseTree();
    }

    protected override void OnParentChanged()
    {
        if (IsInit)
            JoinFormAbove();
    }

    /// <summary>A form that code makes or moves must fade and lock with its window before that is next traversed.</summary>
    private void JoinFormAbove()
    {
        Form? above = transform.parent?.InParents<Form>(inactive: true);
        if (ReferenceEquals(above, Parent))
            return;

        Parent?.m_cachedChilds.Remove(this);
        Parent = null;
        above?.Adopt(this);
        PropagateColor();
        PropagateDepth();
    }

    private void Adopt(Form child)
    {
        m_cachedChilds.Add(child);
        child.Parent = this;
        child.Depth = Depth;
        child.ApplyColor();
        child.ApplyStatic();
    }

    private void Collect()
    {
        m_cachedChilds.Clear();
        m_cachedPanels.Clear();
        m_cachedWidgets.Clear();
        m_cachedAnimations.Clear();
        m_cachedParticles.Clear();
        m_traverseTreeQueue.Enqueue(transform);
        while (m_traverseTreeQueue.TryDequeue(out Transform? at))
        {
            if (FormOn(at.obj) is { } form && !ReferenceEquals(at, transform))
            {
                Adopt(form);
                continue;
            }

            Own(at.obj);
            for (int i = 0; i < at.childCount; i++)
                m_traverseTreeQueue.Enqueue(at.GetChild(i));
        }
    }

    private void Own(SceneObject part)
    {
        if (part.Get<Panel>() is { } panel)
        {
            panel.form = this;
            panel.formDepth = Depth;
            m_cachedPanels.Add(panel);
        }

        if (part.Get<Widget>() is { } widget)
        {
            widget.form = this;
            m_cachedWidgets.Add(widget);
            if (widget is UIWindowParticles particles)
                m_cachedParticles.Add(particles);
        }

        if (part.Get<UIWindowAnimation>() is { } animation)
            m_cachedAnimations.Add(animation);
    }

    private static Form? FormOn(SceneObject part)
    {
        Form? first = null;
        for (int i = 0; i < part.components.Count; i++)
        {
            if (part.components[i] is not Form form)
                continue;
            if (first is not null)
                KzLog.Error($"Duplicate form component on object {part.name}");
            first ??= form;
        }

        return first;
    }
}
