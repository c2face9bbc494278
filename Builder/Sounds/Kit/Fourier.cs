namespace Builder.Sounds;

/// <summary>Between samples and pitches, for powers of two.</summary>
public sealed class Fourier(int size)
{
    public readonly double[] Re = new double[size], Im = new double[size];

    /// <summary>Samples to spectrum.</summary>
    public void Forth() => Turn(Re, Im);

    /// <summary>Spectrum to samples, not divided by the size.</summary>
    public void Back() => Turn(Im, Re);

    private void Turn(double[] re, double[] im)
    {
        for (int i = 1, j = 0; i < size; i++)
        {
            var bit = size >> 1;
            for (; (j & bit) != 0; bit >>= 1)
                j ^= bit;
            j ^= bit;
            if (i < j)
            { (re[i], re[j]) = (re[j], re[i]); (im[i], im[j]) = (im[j], im[i]); }
        }
        for (var span = 2; span <= size; span <<= 1)
        {
            var half = span / 2;
            var (sin, cos) = Math.SinCos(-Math.Tau / span);
            for (var start = 0; start < size; start += span)
            {
                double wr = 1, wi = 0;
                for (var i = start; i < start + half; i++)
                {
                    double xr = re[i + half] * wr - im[i + half] * wi, xi = re[i + half] * wi + im[i + half] * wr;
                    re[i + half] = re[i] - xr;
                    im[i + half] = im[i] - xi;
                    re[i] += xr;
                    im[i] += xi;
                    (wr, wi) = (wr * cos - wi * sin, wr * sin + wi * cos);
                }
            }
        }
    }
}
