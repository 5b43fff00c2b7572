in vec2 place;

uniform sampler2D shore;
uniform vec2 shoreMin;
uniform vec2 shoreExtent;
// In seconds. It restarts after 2 pi / 0.05, so all its factors have to be multiples of 0.05. Otherwise the waves would jump.
uniform float time;
uniform vec3 shallow;
uniform vec3 deep;
uniform vec3 foam;
uniform vec3 haze;
// Distance at which the haze begins, one over its depth, and its maximum share.
uniform vec3 hazeReach;

out vec4 colour;

vec3 hazed(vec3 colour)
{
    float depth = 1.0 / gl_FragCoord.w;
    return mix(colour, haze, clamp((depth - hazeReach.x) * hazeReach.y, 0.0, hazeReach.z));
}

// A sine made of parabolas, which takes a fraction of the time without a graphics card.
float swing(float angle)
{
    float turn = fract(angle * 0.15915494) - 0.5;
    return 8.0 * turn * (2.0 * abs(turn) - 1.0);
}

void main()
{
    vec4 coast = texture(shore, (place - shoreMin) / shoreExtent);
    float outwards = coast.r;
    // A slow swell bends the lines of foam and moves the colours.
    float swell = swing(place.x * 0.31 + time * 0.55) + swing(place.y * 0.27 - time * 0.45);
    vec3 water = mix(shallow, deep, smoothstep(0.0, 13.0, outwards + swell * 0.8));
    // Waves move towards the shore; far from it there are none, and in a pond their lines would draw odd figures.
    float wave = swing(outwards * 1.2 + time * 0.9 + swell * 0.9);
    float line = smoothstep(0.93, 0.99, wave) * smoothstep(10.0, 1.5, outwards) * coast.g * 0.7;
    float edge = smoothstep(0.9, 0.35, outwards + swell * 0.12) * 0.85;
    // Low crests across the view, without visible rows.
    float crest = swing(place.y * 1.7 + swing(place.x * 0.41 + time * 0.3) * 2.3 - time * 0.8) * swing(place.x * 0.63 + swell * 1.9);
    float glint = smoothstep(0.72, 0.95, crest) * 0.07 * clamp(gl_FragCoord.w * 60.0 - 0.5, 0.0, 1.0);
    water = mix(water, foam, max(line, edge)) + glint;
    float cover = max(smoothstep(-0.6, 3.2, outwards) * 0.5 + 0.5, edge);
    colour = vec4(hazed(water), cover);
}
