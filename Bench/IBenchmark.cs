namespace Bench;

/// <summary>A group of measurements. Every class with this interface is run.</summary>
public interface IBenchmark
{
    string Name { get; }

    void Run(Report report);
}
