namespace Builder;

/// <summary>One rule that the content must keep. Every such class is run, with all bundles open and all tables and texts loaded.</summary>
public interface IContentCheck
{
    /// <summary>A slow check runs with <c>check</c>, and not with every build.</summary>
    bool IsSlow => false;

    void Run(ContentBuild build);
}
