using System.Text.RegularExpressions;

namespace Game.UI;

/// <summary>Lets a <see cref="CanvasText"/> show the game's symbols, by rewriting their tokens into its sprite tags.</summary>
public sealed partial class TMPLabelSymbolDrawer : Component
{
    private CanvasText Text => field ??= GetOrAdd<CanvasText>();

    protected override void OnEnable()
    {
        Text.textChanged += Rewrite;
        Rewrite();
    }

    protected override void OnDisable() => Text.textChanged -= Rewrite;

    [GeneratedRegex(@"\[[^\[\]]+\]")]
    private static partial Regex Token();

    private void Rewrite() => Text.text = Token().Replace(Text.text, token =>
        LabelSymbolStorage.Instance?.GetSymbol(token.Value, 0, token.Length) is { } symbol
            ? $"<sprite name=\"{symbol.AtlasName}/{symbol.SpriteName}\">"
            : token.Value);
}
