namespace Builder;

/// <summary>No formula constant's name is part of another's, since formulas replace them as plain text.</summary>
public sealed class FormulaConstantCheck : IContentCheck
{
    public void Run(ContentBuild build)
    {
        IReadOnlyList<string> keys = GameParamsStorage.ExpressionParams.Keys;
        foreach ((int index, string key) in keys.Index())
        {
            if (keys.Where((other, otherIndex) => otherIndex != index && other.Contains(key)).FirstOrDefault() is { } longer)
                build.Error(keys, $"the constant \"{key}\" is part of \"{longer}\"");
        }
    }
}
