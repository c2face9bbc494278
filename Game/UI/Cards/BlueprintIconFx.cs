/*
 * Alternates two sprites in one place by changing their alpha in a routine. BaseSprite comes
 * first, because its setter creates and aligns the ship's sprite; SetEnabled then gives that
 * sprite its picture and starts the routine. m_isDisabled remembers whether the effect is wanted,
 * so OnEnable can resume what OnDisable stopped, and m_fading holds the running routine.
 */
namespace Game.UI;

/// <summary>Lets a blueprint's icon fade over to the ship that it builds, and back.</summary>
public sealed class BlueprintIconFx : Component
{
    private const float REST_SECONDS = 3, FADE_SECONDS = 0.8f;

    private Sprite? m_effectSprite;
    private Routine? m_fading;
    private bool m_isDisabled = true;

    /// <summary>The blueprint's icon.</summary>
    public Sprite? BaseSprite
    {
        get;
        set
        {
            field = value;
            if (value is null)
                return;

            // The ship's sprite is made once and moved along when another icon is assigned.
            m_effectSprite ??= new SceneObject("ship icon") { layer = value.obj.layer }.Add<Sprite>();
            Transform effect = m_effectSprite.transform;
            effect.SetParent(value.transform.parent, keepWorld: false);
            effect.localPosition = value.transform.localPosition;
            effect.localScale = value.transform.localScale;
            // The ship takes the icon's old depth and the icon moves up one: from 5, the ship gets
            // 5 and the blueprint 6.
            m_effectSprite.depth = value.depth++;
            StopFx();
        }
    }

    public void SetEnabled(HeroData shipData)
    {
        StopFx();
        m_isDisabled = false;
        if (BaseSprite is not { } icon || m_effectSprite is not { } effect || CardIcons.Find(shipData.Icon) is not var (atlas, sprite))
            return;

        effect.atlas = atlas;
        effect.spriteName = sprite.name;
        (effect.width, effect.height) = (icon.width, icon.height);
        PlayFx();
    }

    public void SetDisabled()
    {
        StopFx();
        m_isDisabled = true;
    }

    public void StopFx()
    {
        StopRoutine(m_fading);
        m_fading = null;
        Show(blueprint: 1, ship: 0);
    }

    public void PlayFx()
    {
        // The null check keeps a second routine from running beside the first and fighting over
        // the alphas.
        if (live && m_fading is null)
            m_fading = StartRoutine(Alternate());
    }

    protected override void OnEnable()
    {
        if (!m_isDisabled)
            PlayFx();
    }

    protected override void OnDisable() => StopFx();

    private void Show(float blueprint, float ship)
    {
        BaseSprite?.alpha = blueprint;
        m_effectSprite?.alpha = ship;
    }

    private IEnumerator Alternate()
    {
        while (true)
        {
            Show(blueprint: 1, ship: 0);
            yield return Wait.Seconds(REST_SECONDS);

            // The ship comes in behind the blueprint, which goes only when that is half-way there.
            for (float time = 0; time < FADE_SECONDS; time += Time.delta)
            {
                // At 0.4 s the blueprint is still at 1 and the ship at 0.5; at 0.6 s they are at
                // 0.5 and 0.75.
                Show(blueprint: Mathf.Clamp01(2 - 2 * time / FADE_SECONDS), ship: time / FADE_SECONDS);
                yield return null;
            }

            for (float time = 0; time < FADE_SECONDS; time += Time.delta)
            {
                // The way back mirrors it: at 0.2 s the blueprint is at 0.5 and the ship at 0.75.
                // The Show at the top of the loop then sets the exact end values.
                Show(blueprint: Mathf.Clamp01(2 * time / FADE_SECONDS), ship: 1 - time / FADE_SECONDS);
                yield return null;
            }
        }
    }
}
