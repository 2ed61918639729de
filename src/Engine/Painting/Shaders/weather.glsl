uniform vec3 weather;   // seconds, strength of the wind, depth of the clouds' shadows

// As smooth as a sine, and cheaper: from 0 to 0 over a length of 1, by way of 1 and -1.
float wave(float x)
{
    float part = fract(x) * 2.0 - 1.0;
    return 4.0 * part * (abs(part) - 1.0);
}

float clouds(vec2 place)
{
    place += weather.x * vec2(0.45, -0.3);
    float a = wave(place.x * 0.033 + wave(place.y * 0.021) * 0.27);
    float b = wave(place.y * 0.027 + wave(place.x * 0.017 + 0.3) * 0.33);
    return 1.0 - weather.z * smoothstep(0.15, 0.75, a * b);
}
