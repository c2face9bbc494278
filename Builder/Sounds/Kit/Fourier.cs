/*
 * Turns a block of samples into its spectrum or back, in place. The caller fills Re and Im, calls
 * Forth or Back, and reads the result from the same arrays. Each call first reorders the values,
 * then joins spectra of length 1 into 2, 4 and so on until one spans the array. The factor tables
 * are shared by all instances, one pair for each half length.
 */
using System.Collections.Concurrent;
using Lanes = System.Numerics.Vector<float>;

namespace Builder.Sounds;

/// <summary>Between samples and pitches, for powers of two.</summary>
public sealed class Fourier(int size)
{
    /// <summary>Half a turn in so many steps.</summary>
    private static readonly ConcurrentDictionary<int, (float[] Cos, float[] Sin)> s_turns = new();

    public readonly float[] Re = new float[size], Im = new float[size];

    /// <summary>Samples to spectrum.</summary>
    public void Forth() => Turn(Re, Im);

    /// <summary>Spectrum to samples, not divided by the size.</summary>
    public void Back() => Turn(Im, Re);

    /// <summary>
    /// Swapping the roles of re and im reverses the direction of turning, so Back needs no tables
    /// of its own. Forth and then Back gives the input times the size.
    /// </summary>
    private static void Turn(float[] re, float[] im)
    {
        Shuffle(re, im);
        for (int half = 1; half < re.Length; half *= 2)
        {
            (float[] cos, float[] sin) = s_turns.GetOrAdd(half, steps => (Table(steps, double.CosPi), Table(steps, double.SinPi)));
            // Spans shorter than one vector can't fill its lanes. Longer ones divide evenly, as
            // both lengths are powers of two.
            if (half < Lanes.Count)
                JoinSingly(re, im, cos, sin);
            else
                Join(re, im, cos, sin);
        }
    }

    private static float[] Table(int steps, Func<double, double> wave) =>
        [.. Enumerable.Range(0, steps).Select(i => (float)wave(-(double)i / steps))];

    /// <summary>Each value goes to the place whose number is its own, read backwards in binary.</summary>
    private static void Shuffle(float[] re, float[] im)
    {
        for (int i = 1, j = 0; i < re.Length; i++)
        {
            // Counts j upwards in mirrored binary: for 8 values, i = 1, 2, 3, 4 gives j = 4, 2, 6,
            // 1.
            j ^= re.Length - (re.Length >> System.Numerics.BitOperations.TrailingZeroCount(i) + 1);
            // Without i < j each pair would be swapped twice and end where it began.
            if (i < j)
                (re[i], re[j], im[i], im[j]) = (re[j], re[i], im[j], im[i]);
        }
    }

    /// <summary>Makes one spectrum of every two neighbours that are half as long.</summary>
    private static void Join(float[] re, float[] im, float[] cos, float[] sin)
    {
        for (int start = 0; start < re.Length; start += 2 * cos.Length)
        {
            for (int k = 0, a = start, b = start + cos.Length; k < cos.Length; k += Lanes.Count, a += Lanes.Count, b += Lanes.Count)
            {
                // Everything is read before the first write, because the results go back to the
                // same places.
                Lanes c = new(cos, k), s = new(sin, k), aRe = new(re, a), aIm = new(im, a), bRe = new(re, b), bIm = new(im, b);
                Lanes turnedRe = bRe * c - bIm * s, turnedIm = bRe * s + bIm * c;
                (aRe + turnedRe).CopyTo(re, a);
                (aIm + turnedIm).CopyTo(im, a);
                (aRe - turnedRe).CopyTo(re, b);
                (aIm - turnedIm).CopyTo(im, b);
            }
        }
    }

    private static void JoinSingly(float[] re, float[] im, float[] cos, float[] sin)
    {
        for (int start = 0; start < re.Length; start += 2 * cos.Length)
        {
            for (int k = 0, a = start, b = start + cos.Length; k < cos.Length; k++, a++, b++)
            {
                float turnedRe = re[b] * cos[k] - im[b] * sin[k], turnedIm = re[b] * sin[k] + im[b] * cos[k];
                (re[a], im[a], re[b], im[b]) = (re[a] + turnedRe, im[a] + turnedIm, re[a] - turnedRe, im[a] - turnedIm);
            }
        }
    }
}
