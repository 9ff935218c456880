/*
 * Runs a world frame by frame and measures the samples that its mixer hands out, so sound is
 * tested without a speaker. Tone makes a 200 Hz sine with a peak of 0.5, NewSource gives a clip to
 * a source in the world, and Hear or HearBoth steps the game through Mix and returns what came
 * out. The tests then compare peaks, slopes and phases with numbers worked out by hand. Thirty
 * frames make a second, so 15 frames are a fade of 0.5 seconds. Mix advances the game before it
 * asks for the sound of that frame, so a test's change is heard from the next call on.
 */
namespace Engine.Tests.Sound;

public sealed class AudioTests
{
    /// <summary>
    /// Counts pairs of a left and a right sample, so a buffer for one frame holds twice as many
    /// floats.
    /// </summary>
    private const int k_frame = (int)(Mixer.Rate * World.FrameSeconds);

    /// <summary>The game must behave the same with and without speakers.</summary>
    [Theory]
    [InlineData(0, 1, 30)]
    [InlineData(0, 2, 15)]
    [InlineData(0.5f, 1, 45)]
    public void A_sound_lasts_as_long_in_silence_as_through_the_mixer(float delay, float pitch, int frames)
    {
        // The expected frames are (delay + 1 / pitch) * 30: a pitch of 2 gives 15, and a delay of
        // 0.5 gives 45.
        foreach (bool isHeard in new[] { false, true })
        {
            using var world = new World(new WorldSetup());
            using var visit = world.Enter();
            // Reading the property is the whole difference between the two rounds, so this line
            // must not be dropped as idle.
            if (isHeard) _ = world.Audio.Mixer;
            var source = NewSource(world, Tone(seconds: 1));
            source.Pitch = pitch;
            source.Play(delay);
            int lasted = 0;
            for (; source.IsPlaying; lasted++) world.Frame();
            Assert.InRange(lasted, frames, frames + 1);
        }
    }

    [Fact]
    public void A_sound_that_comes_again_and_again_differs_each_time()
    {
        using var world = new World(new WorldSetup());
        using var visit = world.Enter();
        var source = NewSource(world, Tone(seconds: 10));
        // At 30 frames per second, 10 seconds are 300 frames. A pitch 5 % higher or lower makes
        // that 300 / 1.05 = 285.7 or 300 / 0.95 = 315.8, hence the limits 285 and 316 below.
        source.Variety = 0.05f;
        var lengths = new List<int>();
        for (int time = 0; time < 6; time++)
        {
            source.Play();
            // The initialiser appends a new count of 0, and each frame raises that last entry.
            for (lengths.Add(0); source.IsPlaying; lengths[^1]++) world.Frame();
        }
        Assert.All(lengths, frames => Assert.InRange(frames, 285, 316));
        // Zipping the list with itself, shifted by one, compares each play with the one before it:
        // six plays give five pairs.
        Assert.All(lengths.Zip(lengths.Skip(1)), pair => Assert.True(Math.Abs(pair.First - pair.Second) > 10));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(1.37f)]
    [InlineData(0.45f)]
    public void A_loop_has_no_seam_at_any_pitch(float pitch)
    {
        using var world = new World(new WorldSetup());
        using var visit = world.Enter();
        // At 200 Hz, 0.1 seconds are 20 whole waves, so the clip's end fits its beginning and any
        // jump comes from the mixer.
        var source = NewSource(world, Tone(seconds: 0.1f));
        source.Loops = true;
        source.Pitch = pitch;
        source.Play();
        // The first frame is cut off, so that the start of the sound isn't measured with the
        // steady loop.
        float[] heard = Hear(world, frames: 30)[k_frame..];

        // In a sine wave, the curvature is proportional to the value. A click at the loop's seam would break this rule.
        double turn = Math.Tau * 200 * pitch / Mixer.Rate, bend = 2 - 2 * Math.Cos(turn), worst = 0;
        // For a sine, heard[i - 1] - 2 * heard[i] + heard[i + 1] is -bend * heard[i], so the sum
        // comes close to zero. The first and last samples lack a neighbour and are left out.
        for (int i = 1; i < heard.Length - 1; i++)
            worst = Math.Max(worst, Math.Abs(heard[i - 1] - 2 * heard[i] + heard[i + 1] + bend * heard[i]));
        Assert.InRange(worst, 0, 0.0003);
        Assert.Equal(0.5, heard.Max(), 2);
    }

    [Fact]
    public void Nothing_that_the_game_does_makes_a_click()
    {
        using var world = new World(new WorldSetup());
        using var visit = world.Enter();
        var source = NewSource(world, Tone(seconds: 0.1f));
        source.Loops = true;
        var heard = new List<float>();
        // The order matters, as each act finds the state that the one before left: Play follows
        // Pause to resume, then comes again while the sound runs, and Destroy is last, so that the
        // end must be silent.
        foreach (var act in new Action[]
        {
            () => source.Play(), () => source.Volume = 0.1f, () => source.Volume = 1, source.Pause, () => source.Play(), () => source.Play(),
            () => source.Position = 0.0473f, () => world.SetBackground(true), () => world.SetBackground(false), source.Owner.Destroy,
        })
        {
            // Three frames pass before each act, so that the change before it is over and two
            // fades don't pile up.
            heard.AddRange(Hear(world, frames: 3));
            act();
        }
        heard.AddRange(Hear(world, frames: 2));
        Assert.Equal(0, heard[^1]);
        double steepest = heard.Zip(heard.Skip(1), (a, b) => Math.Abs(a - b)).Max();
        // The lower limit catches a recording without any sound, whose steepest step would be 0.
        Assert.InRange(steepest, 0.01, 0.5 * Math.Tau * 200 / Mixer.Rate * 2);      // twice that of a tone, as two overlap during a change
    }

    [Fact]
    public void Of_five_equal_sounds_the_oldest_gives_way()
    {
        using var world = new World(new WorldSetup());
        using var visit = world.Enter();
        var coin = Tone(seconds: 1);
        var sources = Enumerable.Range(0, 5).Select(_ => NewSource(world, coin)).ToArray();
        foreach (var source in sources) source.Play();
        // Four sounds of the same clip may run at once, so the fifth ends the first.
        Assert.Equal([false, true, true, true, true], sources.Select(source => source.IsPlaying));
        // One-shots count too: three of them push out sources 1 to 3, which leaves source 4 and
        // the three shots.
        for (int i = 0; i < 3; i++) sources[4].PlayOneShot(coin);
        Assert.Equal([false, false, false, false, true], sources.Select(source => source.IsPlaying));
    }

    [Fact]
    public void Settings_snapshots_and_ducking_each_move_their_groups()
    {
        using var world = new World(new WorldSetup());
        using var visit = world.Enter();
        // -20 * log10(2) is about -6 decibels, which halves the amplitude.
        world.Audio.SetParameter(Audio.MusicVolume, -20 * MathF.Log10(2));
        Assert.Equal([0.5, 1, 1, 1], Loudness(world));
        world.Audio.SetParameter(Audio.EffectsVolume, Audio.Silence);
        // The effects setting silences three groups, whereas the snapshot below, with its Effects
        // at 0, silences one of them.
        Assert.Equal([0.5, 0, 0, 0], Loudness(world));

        world.Audio.SetParameter(Audio.EffectsVolume, 0);
        // With the game's time stopped, the transition and the ducking below must still go on.
        world.Time.Scale = 0;
        world.Audio.TransitionTo(new AudioSnapshot(Music: 0.8f, Effects: 0), seconds: 0.5f);
        Hear(world, frames: 15);
        // The setting and the snapshot multiply: 0.5 * 0.8 = 0.4. The duck below adds another
        // factor: 0.4 * 0.5 = 0.2.
        Assert.Equal([0.4, 0, 1, 1], Loudness(world));

        // Loudness takes five frames for each of the four groups, 20 in all, so the hold of 2
        // seconds outlasts a measurement.
        world.Audio.Duck(AudioGroup.Music, to: 0.5f, fall: 0.1f, hold: 2, rise: 1);
        Hear(world, frames: 3);
        Assert.Equal([0.2, 0, 1, 1], Loudness(world));
        world.Audio.Duck(AudioGroup.Music, to: 0.9f, fall: 0.1f, hold: 0.1f, rise: 1);      // this has no effect, as the music is already quieter
        Hear(world, frames: 90);
        Assert.Equal([0.4, 0, 1, 1], Loudness(world));

        world.Audio.Duck(AudioGroup.Music, to: 0, fall: 0.1f, hold: 20, rise: 0.5f);
        Hear(world, frames: 3);
        // The hold would last 20 seconds. Ending it starts the rise of 0.5 seconds, which is over
        // after the 15 frames below.
        world.Audio.EndDuck(AudioGroup.Music);
        Hear(world, frames: 15);
        Assert.Equal([0.4, 0, 1, 1], Loudness(world));
    }

    [Fact]
    public void A_thing_that_is_nowhere_silences_only_itself()
    {
        using var world = new World(new WorldSetup());
        using var visit = world.Enter();
        // A sum with NaN in it is NaN, so one bad source could spoil the whole mix. It starts
        // first, and the healthy tone after it must still reach its 0.5.
        foreach (float volume in new[] { float.NaN, 1 })
        {
            var source = NewSource(world, Tone(seconds: 0.1f));
            source.Loops = true;
            source.Volume = volume;
            source.Play();
        }
        Assert.Equal(0.5, Hear(world, frames: 5).Max(), 2);
    }

    [Fact]
    public void In_a_pause_no_machine_in_the_world_runs_on()
    {
        using var world = new World(new WorldSetup());
        using var visit = world.Enter();
        var machine = NewSource(world, Tone(seconds: 0.1f));
        machine.Loops = true;
        // The reach is what ties this source to the world: the sources in Loudness set none and
        // are heard while time stands still.
        machine.Reach = 10;
        machine.Play();
        // Slow motion must not change the volume: at a scale of 0.3 the peak is 0.5 again. Three
        // frames go by before each measurement to let the change settle.
        foreach (var (scale, volume) in new[] { (1, 0.5), (0, 0), (0.3f, 0.5) })
        {
            world.Time.Scale = scale;
            Hear(world, frames: 3);
            Assert.Equal(volume, Hear(world, frames: 1).Max(), 2);
        }
    }

    /// <summary>The mixer may be ahead of the game's clock, which must not break the beat.</summary>
    [Fact]
    public void Music_that_skips_a_bar_keeps_the_beat_to_the_sample()
    {
        using var world = new World(new WorldSetup());
        using var visit = world.Enter();
        _ = world.Audio.Mixer;
        var music = NewSource(world, Tone(seconds: 2));
        music.Loops = true;
        music.Play();
        Hear(world, frames: 40);
        world.Audio.Mixer.Mix(new float[2 * 777]);              // the speakers are ahead of the game
        music.Skip(seconds: -0.5f, fade: 0.1f);
        Assert.Equal(40 / 30f - 0.5f, music.Position, 2);
        Hear(world, frames: 10);
        // The skip of 0.5 seconds is 100 whole waves, so it leaves the phase alone. Before the
        // last frame the mixer has given out 777 pairs and 50 frames, and the sine at that place
        // is what must come next. The fade of 3 frames is over by then.
        Assert.Equal(0.5 * Math.Sin(Math.Tau * 200 * (777 + 50 * k_frame) / Mixer.Rate), Hear(world, frames: 1)[0], 2);      // as without the skip
    }

    /// <summary>Speakers may come late, or be gone for a while. The game's clock runs on, also while the music is decoded for them.</summary>
    [Fact]
    public void Whoever_listens_after_a_silence_hears_music_where_it_is_by_then_and_nothing_late()
    {
        using var world = new World(new WorldSetup { LoadsInBackground = true });
        using var visit = world.Enter();
        string file = Path.Combine(Path.GetTempPath(), $"{Guid.NewGuid()}.wav");
        WriteRise(file, seconds: 60);
        var music = NewSource(world, new AudioClip(file));
        music.Loops = true;
        music.Volume = 0.5f;
        music.Play();
        for (int silence = 0; silence < 2; silence++)
        {
            // This sound lasts one second and is long over when somebody listens, 150 frames
            // later. If it were heard, its 9999 / 32768 = 0.31 would move the place read below by
            // about 37 seconds.
            NewSource(world, new AudioClip([.. Enumerable.Repeat((short)9999, Mixer.Rate)])).Play();
            for (int frame = 0; frame < 150; frame++) world.Frame();
            world.Audio.RenewMixer();
            // Each try also steps the game, so its clock runs on while the file is being decoded.
            Patience.Await(() => Hear(world, frames: 1)[^1] > 0);
            // A sample of WriteRise is the share of the clip that is over. Divided by the volume
            // and multiplied by the length, it tells the second that is heard.
            float heard = Hear(world, frames: 2)[^1] / music.Volume * music.Clip!.Seconds;
            Assert.InRange(heard, music.Position - 0.1, music.Position + 0.1);
        }
        File.Delete(file);
    }

    [Theory]
    [InlineData("sounds/click", 0.12)]
    [InlineData("sounds/gravel", 3)]
    public void A_files_length_is_known_without_decoding_it(string path, double seconds)
    {
        using var world = new World(new WorldSetup());
        var clip = world.Resources.Find<AudioClip>(path)!;
        Assert.Equal(seconds, clip.Seconds, 3);
        Assert.Null(clip.Samples);

        clip.Decode(world);
        // Samples holds all channels in turn, so its length is divided by their number before it
        // is compared with seconds times rate.
        Assert.Equal(clip.Seconds * clip.Rate, clip.Samples!.Length / clip.Channels, 1);
    }

    /// <summary>Music needs 11 MB per minute, and players often leave a screen before its music has loaded.</summary>
    [Fact]
    public void A_long_sound_that_is_stopped_while_it_loads_takes_no_memory()
    {
        using var world = new World(new WorldSetup { LoadsInBackground = true });
        using var visit = world.Enter();
        string file = Path.Combine(Path.GetTempPath(), $"{Guid.NewGuid()}.wav");
        WriteRise(file, seconds: 21);
        var stopped = new AudioClip(file);
        var other = new AudioClip(file);
        stopped.Decode(world);
        stopped.Rest();
        // The second clip was asked for later. Once it is ready, the first has had its time to
        // load and must still be empty.
        Load(other);
        Assert.Equal(0, stopped.Bytes);
        // A clip that was stopped must be able to load again.
        stopped.Decode(world);
        Load(stopped);
        File.Delete(file);

        void Load(AudioClip clip)
        {
            clip.Decode(world);
            Patience.Await(() => clip.Bytes > 0, world.Frame);
        }
    }

    [Fact]
    public void Far_things_are_quieter_and_stand_on_their_side()
    {
        using var world = new World(new WorldSetup());
        using var visit = world.Enter();
        world.Create("Eye").Add<Camera>().Owner.Add<AudioListener>();
        var source = NewSource(world, Tone(seconds: 0.1f));
        source.Loops = true;
        source.Reach = 40;
        source.Play();
        source.Owner.Position = new(20, 0, 0);
        var (left, right) = HearBoth(world);
        // At half of its reach the tone keeps a quarter of its peak: 0.5 * 0.25 = 0.125, on the
        // side where it stands. At 50, beyond the reach of 40, nothing is left.
        Assert.Equal(0.5 * 0.25, right, 2);
        Assert.InRange(left, 0.05, 0.1);
        source.Owner.Position = new(0, 50, 0);
        Assert.Equal((0, 0), HearBoth(world));
    }

    private static AudioSource NewSource(World world, AudioClip clip, AudioGroup group = AudioGroup.Effects)
    {
        var source = world.Create("Source").Add<AudioSource>();
        source.Clip = clip;
        source.Group = group;
        return source;
    }

    /// <summary>Each sample says how much of the sound is over, from 0 to 1.</summary>
    private static void WriteRise(string file, int seconds)
    {
        const int rate = 8000;
        using var wave = new BinaryWriter(File.Create(file));
        wave.Write("RIFF"u8);
        wave.Write(36 + seconds * rate * 2);
        wave.Write("WAVEfmt "u8);
        // Each int holds one or two fields of the wave format, the first in its low half, as
        // BinaryWriter writes the low bytes first: PCM and one channel, then 2 bytes per sample
        // and 16 bits.
        foreach (int number in new[] { 16, 1 | 1 << 16, rate, rate * 2, 2 | 16 << 16 }) wave.Write(number);
        wave.Write("data"u8);
        wave.Write(seconds * rate * 2);
        // The product needs a long: for 60 seconds it grows to 32767 * 480000, far beyond an int.
        for (int i = 0; i < seconds * rate; i++) wave.Write((short)(short.MaxValue * (long)i / (seconds * rate)));
    }

    private static AudioClip Tone(float seconds)
    {
        var samples = new short[(int)(seconds * Mixer.Rate)];
        // 16384 is half of a short's range, which the mixer gives out as 0.5.
        for (int i = 0; i < samples.Length; i++) samples[i] = (short)Math.Round(16384 * Math.Sin(Math.Tau * 200 * i / Mixer.Rate));
        return new AudioClip(samples);
    }

    /// <summary>Measures how loud a tone is in each group.</summary>
    private static double[] Loudness(World world) => Enum.GetValues<AudioGroup>().Select(group =>
    {
        var source = NewSource(world, Tone(seconds: 0.1f), group);
        source.Loops = true;
        source.Play();
        // The last of three frames is measured, when the start is over. As a tone peaks at 0.5,
        // the result is doubled, so 1 means unchanged.
        double peak = Hear(world, frames: 3)[^k_frame..].Max();
        source.Owner.Destroy();
        // Two more frames let this tone die away before the next group is measured.
        Hear(world, frames: 2);
        return Math.Round(peak * 2, 2);
    }).ToArray();

    private static (double Left, double Right) HearBoth(World world)
    {
        Mix(world, 3);
        float[] both = Mix(world, 2);
        return (Math.Round(both.Where((_, i) => i % 2 == 0).Max(), 3), Math.Round(both.Where((_, i) => i % 2 == 1).Max(), 3));
    }

    private static float[] Hear(World world, int frames) => Mix(world, frames).Where((_, i) => i % 2 == 0).ToArray();

    // Sound devices ask for pieces of different lengths.
    private static float[] Mix(World world, int frames)
    {
        var heard = new float[frames * k_frame * 2];
        for (int frame = 0; frame < frames; frame++)
        {
            world.Frame();
            var rest = heard.AsSpan(frame * k_frame * 2, k_frame * 2);
            // 446 floats are 223 whole pairs, so no piece separates left from right. The loop
            // leaves 1 to 446 floats for the call after it.
            for (; rest.Length > 446; rest = rest[446..]) world.Audio.Mixer.Mix(rest[..446]);
            world.Audio.Mixer.Mix(rest);
        }
        return heard;
    }
}
