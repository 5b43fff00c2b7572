/*
 * Prints the loudness of each clip by itself, then that of a minute at home and of a minute in
 * battle, mixed from the sounds that were heard. Both minutes come from one game and one
 * ScriptedPlayer, steered first by a KeenPlayer and then by a Captain. The player's callback steps
 * the loop and lets Record look for new sounds, so recording goes on during whatever he does.
 * Clear marks the start of a measured minute, and Print evaluates what came after it.
 */
using Keepshore.Content;
using Keepshore.Content.Sounds;
using Keepshore.Desktop.Sounds;
using Keepshore.Engine.Assets;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Sounds;
using Keepshore.Game.Characters;
using Keepshore.Playtest.Harness;
using Keepshore.Playtest.Players;
using Keepshore.Tests;

namespace Keepshore.Bench;

/// <summary>Measures the loudness of each clip, and of a busy minute at home late in the game and in a battle.</summary>
internal static class SoundSheet
{
    /// <summary>
    /// Length of a measured stretch. It also limits which sounds Print counts and sets the size of
    /// the buffer in Mix.
    /// </summary>
    private const int Seconds = 60;

    /// <summary>Time to skip before the measurement, in seconds. A rich player only buys at first; after that he works and trades.</summary>
    private const int SecondsOfBuying = 300;

    public static void Print()
    {
        var assets = new AssetStore();
        ContentAssets.AddTo(assets);
        Console.WriteLine("| clip | LUFS | lost below 300 Hz, in dB | peak |\n|-|-|-|-|");
        foreach (var clip in assets.LoadAll<SoundClip>(SoundAssets.ClipFolder).Concat([Music.Home, Music.Battle]))
        {
            float[] samples = Loudness.ToFloats(clip.Samples);
            Console.WriteLine($"| {clip.Name} | {Loudness.Of(samples):0.0} | {Loudness.LostOnSmallSpeakers(samples):0.0} | {samples.Max(MathF.Abs):0.00} |");
        }
        Console.WriteLine($"\nA level-up has {Loudness.Of(Loudness.ToFloats(WindowSounds.LevelUp.clip!.Samples)):0.0} LUFS");
        using var game = PreparedGame.LateGame.Begin(new MemoryFileStore());
        var record = new Record(game.Loop.Scene, () => game.Loop.Clock.Realtime);
        var player = new ScriptedPlayer(game.Loop, CharactersHelper.MainPlayerTag, () =>
        {
            game.Loop.Step();
            record.Listen();
        });
        var keeper = new KeenPlayer(player, game.Application.Services);
        Play(SecondsOfBuying);
        // The sounds of the buying were recorded as well and are dropped here.
        record.Clear();
        Play(Seconds);
        record.Print("A minute at home late in the game", Music.Home);

        var captain = new Captain(player, () => game.Application.Services);
        captain.Sail();
        record.Clear();
        // Taken after the voyage, so that only the time on the island counts.
        double landed = game.Loop.Clock.Realtime;
        captain.Fight(() => game.Loop.Clock.Realtime > landed + Seconds);
        record.Print("A minute of a battle", Music.Battle);

        void Play(float seconds)
        {
            // A turn is not cut short, so the last one may run past the end; Print leaves out the
            // sounds from then on.
            for (double end = game.Loop.Clock.Realtime + seconds; game.Loop.Clock.Realtime < end;)
                keeper.TakeTurn();
        }
    }

    /// <summary>Records which effects started, when and how loud.</summary>
    private sealed class Record(Scene scene, Func<double> now)
    {
        /// <summary>
        /// Number of starts last seen for each source; one that is missing counts as 0.
        /// </summary>
        private readonly Dictionary<SoundSource, int> _starts = [];
        private readonly List<(double Second, SoundClip Clip, float Volume)> _heard = [];
        private double _begin = now();

        public void Listen()
        {
            foreach (var source in scene.Live<SoundSource>())
            {
                // A source tells only how often it has started, so a changed number means a new
                // sound. Several starts between two calls count as one.
                if (_starts.GetValueOrDefault(source) == source.Starts)
                    continue;
                // Noted before the check below, so that a sound that started muted isn't reported
                // later, when its source is no longer muted.
                _starts[source] = source.Starts;
                if (source is { IsMuted: false, IsLooping: false, Clip: { } clip })
                    _heard.Add((now() - _begin, clip, source.Volume));
            }
        }

        public void Clear()
        {
            // The numbers of starts are kept. Without them, the next Listen would take each source
            // that has ever started for a new sound.
            _heard.Clear();
            _begin = now();
        }

        public void Print(string what, SoundClip music)
        {
            var heard = _heard.Where(static sound => sound.Second < Seconds).ToList();
            // Zip ends with the shorter of the two, so the mix with music is no longer than the
            // music clip.
            float[] effects = Mix(heard), all = [.. effects.Zip(Loudness.ToFloats(music.Samples),
                static (effect, note) => (effect + note) * SoundDevice.MasterVolume)];
            Console.WriteLine($"\n{what}: {heard.Count} sounds, effects {Loudness.Of(effects):0.0} LUFS, with music {Loudness.Of(all):0.0}, peak "
                + $"{all.Max(MathF.Abs):0.00}\n\n| effect | times | LUFS |\n|-|-|-|");
            // Variants of an effect count together: names such as "step-1" and "step-12" both
            // become "step".
            foreach (var group in heard.GroupBy(static sound => sound.Clip.Name.TrimEnd("0123456789-".ToCharArray()))
                .OrderByDescending(group => Loudness.Of(Mix(group))))
                Console.WriteLine($"| {group.Key} | {group.Count()} | {Loudness.Of(Mix(group)):0.0} |");
        }

        private static float[] Mix(IEnumerable<(double Second, SoundClip Clip, float Volume)> heard)
        {
            // Five seconds longer than the measured stretch, so that a sound from its last moment
            // can fade out. Each moment takes two values, one per channel.
            float[] mix = new float[(Seconds + 5) * SoundClip.Rate * 2];
            foreach (var (second, clip, volume) in heard)
            {
                // Cut to a whole moment before doubling, so that the index stays even and the
                // channels don't swap. At a rate of 1000, second 1.2347 gives 1234 and then 2468;
                // doubling first would give 2469.
                int at = (int)(second * SoundClip.Rate) * 2;
                // What reaches beyond the buffer is cut off. Samples of 16 bits are scaled to
                // between -1 and 1, but overlapping sounds add up without a limit, so a peak may
                // exceed 1.
                for (int i = 0; i < clip.Samples.Length && at + i < mix.Length; i++)
                    mix[at + i] += clip.Samples[i] / 32768f * volume;
            }
            return mix;
        }
    }
}
