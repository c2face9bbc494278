using System.Reflection;

namespace Builder;

/// <summary>
/// The keys that the game puts together while it runs exist in English. Their classes list them under <see cref="TextKeysAttribute"/>.
/// </summary>
public sealed class KeyFamilyCheck : IContentCheck
{
    public bool IsSlow => true;

    public void Run(ContentBuild build)
    {
        foreach (PropertyInfo family in typeof(TextKeysAttribute).Assembly.GetTypes()
            .SelectMany(
                type => type.GetProperties(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
            .Where(property => property.IsDefined(typeof(TextKeysAttribute))))
        {
            foreach (string key in (IEnumerable<string>)family.GetValue(null)!)
                TemplateTextCheck.Require(build, key, CodeIndex.PlaceOf(family.DeclaringType!));
        }
    }
}
