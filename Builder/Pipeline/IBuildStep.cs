namespace Builder;

/// <summary>
/// Makes content from recipes, with <see cref="ContentBuild.Emit(string, byte[], SourceFile?)"/>. Every such class is run.
/// </summary>
public interface IBuildStep
{
    /// <summary>Within a stage, steps run in the order of their names.</summary>
    BuildStage Stage => BuildStage.Generate;

    void Run(ContentBuild build);
}

public enum BuildStage
{
    /// <summary>Runs beside all other stages: it reads nothing that they make, and they nothing of its own.</summary>
    Aside,

    /// <summary>Only sources are there.</summary>
    Generate,

    /// <summary>The tables and English texts are loaded as in the game, and what the first stage emitted can be read.</summary>
    AfterTables,

    /// <summary>For steps that fill the gaps which all others have left.</summary>
    Last,
}
