namespace Builder;

/// <summary>Holding the button of an experience item never uses it without a pause.</summary>
public sealed class HoldDelayCheck : IContentCheck
{
    public void Run(ContentBuild build)
    {
        if (AddExpStorage.Instance.Count == 0)
            return;

        // The table goes on in a straight line beyond its ends, so its last stretch must not fall.
        LinearTableFunction delay = AddExpStorage.Const.HoldDelay;
        float[] times = [0, .. delay.list.Select(point => point.Param)];
        if (!times.All(time => delay.Evaluate(time) > 0) || delay.Evaluate(times.Max() + 1) < delay.Evaluate(times.Max()))
            build.Error(AddExpStorage.Const, "m_holdDelay must stay above 0 however long the button is held");
    }
}
