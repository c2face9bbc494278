namespace Game.UI;

/// <summary>What nearly every window needs. The setters do nothing to a part that the template has left out.</summary>
public static partial class UIHelper
{
    /// <summary>The destroyer's battle waits for the player to pick a position.</summary>
    public static bool NeedToChooseTargetPosition { get; set; }

    public static AbilityModifiersHandle? LatestChosenSingleTargetActivePassiveAbility { get; set; }

    public static void SetActiveIfNotNull(Component? component, bool active) => component.Alive()?.obj.SetActive(active);

    public static void SetActiveIfNotNull(SceneObject? target, bool active) => target.Alive()?.SetActive(active);

    /// <summary>Without arguments the text stands as it is, braces included.</summary>
    public static void SetTextIfNotNull(Label? label, string? text, params object?[] args) =>
        label.Alive()?.text = text is null || args.Length == 0 ? text ?? "" : Figures.Fill(text, args);

    public static void SetTextIfNotNull(Label? label, LocalizedString text) => SetTextIfNotNull(label, text.GetStringForCurrentLanguage());

    public static void SetTextIfNotNull(Label? label, object value) => SetTextIfNotNull(label, Figures.Text($"{value}"));

    /// <summary>A <see cref="UILabel"/> follows the language from then on.</summary>
    public static void SetTextByIdIfNotNull(Label? label, string? textId, params object?[] args)
    {
        if (label.Alive() is UILabel following)
            following.SetTextById(textId, args);
        else
            label.Alive()?.text = TextStorage.GetText(textId, args);
    }

    public static void SetTextureIfNotNull(UITexture? texture, string? textureName) => texture.Alive()?.textureName = textureName;

    public static bool IsValidSprite(string spriteName, Atlas? atlas) => atlas?.Get(spriteName)?.name == spriteName;

    /// <summary>Shows the icon of an item, a ship or a person from whichever atlas has it. An unknown name changes nothing.</summary>
    public static void TrySetSprite(Sprite? sprite, string? spriteName)
    {
        if (sprite && UIResourcesContainer.TryGetAtlasForItemIcon(spriteName, out Atlas? atlas))
        {
            sprite.atlas = atlas;
            sprite.spriteName = spriteName!;
        }
    }

    /// <summary>Two bars in one frame: the shield's begins where the remaining health ends.</summary>
    public static void SetHealthAndShield(HeroInstance ship, float health01, float shield01, UISlicedProgressBar healthBar,
        UISlicedProgressBar shieldBar)
    {
        float health = ship.GetParam(UnitParam.MaxHealth, 0), shield = ship.GetParam(UnitParam.MaxShield, 0);
        float healthShare = health + shield > 0 ? health / (health + shield) : 1;
        healthBar.SetRightBorder(healthShare);
        healthBar.SetValue(health01);
        shieldBar.SetLeftBorder(healthShare * health01);
        shieldBar.SetRightBorder(healthShare * health01 + 1 - healthShare);
        shieldBar.SetValue(shield01);
    }

    /// <summary>Makes a list as long as needed from copies of its first widget, shows that many and hides the rest.</summary>
    /// <param name="rename">Names them so that they sort in their order.</param>
    public static void InitWidgets<TWidget>(List<TWidget>? widgets, int count, Action<int, TWidget>? onInit = null, bool rename = false)
        where TWidget : Component
    {
        if (widgets is not [{ exists: true } first, ..])
            return;

        bool grows = widgets.Count < count;
        while (widgets.Count < count)
            widgets.Add(EngineObject.Clone(first, first.transform.parent));
        if (grows)
            first.transform.parent?.InParents<Form>(inactive: true)?.TraverseTree();

        for (int i = 0; i < widgets.Count; i++)
        {
            widgets[i].obj.SetActive(i < count);
            if (i >= count)
                continue;
            if (rename)
                widgets[i].name = $"_Item_{i:0000}";
            onInit?.Invoke(i, widgets[i]);
        }
    }

    /// <summary>
    /// A routine like <see cref="InitWidgets"/>, for more cards than are in view: the first ones are there when it starts,
    /// and those that have yet to be made follow a few in each frame, so that the window opens without a hitch.
    /// </summary>
    public static IEnumerator InitWidgetsGradually<TWidget>(List<TWidget> widgets, int count, int inView, Action<int, TWidget> onInit)
        where TWidget : Component
    {
        const int PER_FRAME = 4;
        for (int filled = 0, shown = Math.Max(inView, widgets.Count); ; shown += PER_FRAME)
        {
            InitWidgets(widgets, Math.Min(shown, count));
            for (; filled < Math.Min(shown, count); filled++)
                onInit(filled, widgets[filled]);
            if (filled == count)
                yield break;
            yield return null;
        }
    }

    public static void OpenAppStorePageForRating() => ApplicationEx.OpenURL(VersionNumber.GetRateUsUrl());

    /// <summary>Fills as many cards as there are items and hides the rest; makes none.</summary>
    public static void SetItems(IEnumerable<ItemWidget> widgets, IEnumerable<IItemPack> items) =>
        Fill(widgets, [.. items], (card, item) => card.SetContent(item));

    /// <inheritdoc cref="SetItems"/>
    public static void SetShips(IEnumerable<ShipWidget> widgets, IEnumerable<IUnitInstance> ships) =>
        Fill(widgets, [.. ships], (card, ship) => card.SetContent(ship));

    private static void Fill<TCard, T>(IEnumerable<TCard> cards, T[] contents, Action<TCard, T> fill) where TCard : Component
    {
        foreach ((int index, TCard card) in cards.Index())
        {
            card.obj.SetActive(index < contents.Length);
            if (index < contents.Length)
                fill(card, contents[index]);
        }
    }
}
