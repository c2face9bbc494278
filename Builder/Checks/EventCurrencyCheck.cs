namespace Builder;

/// <summary>The name of the event currency is put into texts for a placeholder, and so must not hold that itself.</summary>
public sealed class EventCurrencyCheck : IContentCheck
{
    public void Run(ContentBuild build)
    {
        foreach (DynamicCurrencyEntry period in GeneralData.Current.DynamicCurrencyConfig.Schedule)
        {
            if (period.CurrencyLabel.localizedStrings.Values.Any(name => name.Contains(LocalizedString.EVENT_CURRENCY)))
                build.Error(period, $"the name that stands for {LocalizedString.EVENT_CURRENCY} must not contain it");
        }
    }
}
