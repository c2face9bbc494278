namespace Tests;

/// <summary>What disks, and people who tidy up, do to files.</summary>
public enum Damage { Halved, Flipped, Deleted }

public static class DamageExtensions
{
    public static void Inflict(this Damage damage, string file)
    {
        byte[] content = File.ReadAllBytes(file);
        content[content.Length / 2] ^= 1;
        if (damage == Damage.Deleted)
            File.Delete(file);
        else
            File.WriteAllBytes(file, damage == Damage.Halved ? content[..(content.Length / 2)] : content);
    }
}
