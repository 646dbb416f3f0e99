namespace TesselLib;

/// <summary>Numbers that look random and come in the same order for the same seed (xorshift128).</summary>
public sealed class RandomNumber : Component
{
    readonly uint[] seed = [123456789, 362436069, 521288629, 88675123];

    [ForPatches] public void setRandomSeed(int seedNumber)
    {
        uint previousNumber = (uint)seedNumber;
        const uint multiplier = 1812433253;
        for (uint i = 0; i < seed.Length; i++)
        {
            seed[i] = multiplier * (previousNumber ^ previousNumber >> 30) + i;
            previousNumber = seed[i];
        }
    }

    public uint getRand()
    {
        uint t = seed[0] ^ seed[0] << 11, w = seed[3];
        (seed[0], seed[1], seed[2]) = (seed[1], seed[2], w);
        return seed[3] = w ^ w >> 19 ^ t ^ t >> 8;
    }

    /// <summary>Returns a random number from 0 to 1, both included.</summary>
    [ForPatches] public float getRandDec() => (float)(getRand() / 4294967294.0);
}
